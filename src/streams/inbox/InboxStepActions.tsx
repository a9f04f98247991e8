import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import ActionMenuList from "../../ui/menus/ActionMenuList";
import { InboxActions } from "./InboxActions";
import { type InboxBehaviorInfo, type InboxPath, isMove, readStep } from "./InboxStep";

export type InboxStepActionsProps = {
  entry: InboxEntry;
  /** What the server has of it now is on its way. */
  isReading: boolean;
  /** Somebody has just opened it; whoever came back to it has not. */
  isPressed: boolean;
  /** Over once the behaviour has done its work. Answers false when the entry could not be moved. */
  onBehavior: (info: InboxBehaviorInfo) => Promise<boolean>;
  /** Comes with the move, where the choice only moves the entry. */
  onChoose: (moving?: Promise<unknown>) => void;
  /** Offers to remove the entry. */
  onDelete?: () => void;
};

const followSender = (changed: () => void) => dispatchSender.listen(changed);

/** The choices that an entry's step offers. */
export default function InboxStepActions(props: InboxStepActionsProps) {
  const { entry, isReading, isPressed, onBehavior, onChoose, onDelete } = props;
  const step = useMemo(() => readStep(entry.stepBody), [entry.stepBody]);
  const from = entry.ruleStep ?? "";
  const [moves, setMoves] = useState({ begun: 0, done: 0 });
  // After a move, only the server's answer tells where the entry stands.
  const isBusy = moves.begun > moves.done || (moves.done > 0 && isReading);
  const [stuckAt, setStuckAt] = useState(isPressed ? undefined : from);
  // The entry moves on with what was written for it, also when it was closed meanwhile.
  const isUnsent = useSyncExternalStore(followSender, () =>
    dispatchSender.items.some(({ state, content }) => state !== "held" && content.inboxId === entry.id),
  );

  /** Nothing else can be chosen before it is known where the entry stands. */
  const wait = async (moving: Promise<boolean>) => {
    setMoves(({ begun, done }) => ({ begun: begun + 1, done }));
    const hasMoved = await moving;
    setMoves(({ begun, done }) => ({ begun, done: done + 1 }));
    return hasMoved;
  };
  const choose = ({ behavior: handle, step: to }: InboxPath) => {
    const behavior = step.behaviors?.find((each) => each.handle === handle);
    const moving = handle
      ? onBehavior({ step, behavior, entry, from, to })
      : InboxActions.advanceStep(entry.id!, from, to);
    onChoose(!handle || isMove(behavior) ? moving : undefined);
    void wait(moving);
  };

  const automatic = step.behaviors?.find(({ behavior }) => behavior === "automatic");
  const moveByItself = async () => {
    setStuckAt(undefined);
    const hasMoved = await wait(
      onBehavior({ step, behavior: automatic, entry, from, to: automatic?.target }),
    );
    if (!hasMoved) setStuckAt(from);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: what happens by itself happens when the entry is opened
  useEffect(() => {
    if (automatic && isPressed) void moveByItself();
  }, []);

  return (
    <>
      <ActionMenuList
        variant={Platform.isPhone ? "button" : "list"}
        network={isBusy || isUnsent}
        buttons={[
          {
            id: "retry",
            label: <FormattedMessage id="button.try-again" defaultMessage="Try again" />,
            icon: "far fa-redo",
            condition: automatic !== undefined && stuckAt === from,
            fn: moveByItself,
          },
          ...(step.paths ?? []).map((path, index) => ({
            // The next step's choices are others: whoever is at one of these hears what comes in its place.
            id: `${from} ${index}`,
            label: path.label ?? path.step,
            icon: path.icon,
            readonly: !path.step,
            fn: () => choose(path),
          })),
        ]}
        onDelete={onDelete}
        deleteId="inbox.remove"
      />
      {isUnsent && !isBusy && (
        <p role="status" className="text-muted px-3">
          <FormattedMessage
            id="dispatch.sent-later"
            defaultMessage="Not sent yet. It goes out by itself as soon as possible."
          />
        </p>
      )}
    </>
  );
}
