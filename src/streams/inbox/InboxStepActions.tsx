import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { Platform } from "../../core/support/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import ActionMenuList from "../../ui/components/ActionMenuList";
import { InboxActions } from "./InboxActions";
import { type InboxBehaviorInfo, type InboxPath, isMove, readStep } from "./InboxStep";

export type InboxStepActionsProps = {
  entry: InboxEntry;
  /** Over once the behaviour has done its work. */
  onBehavior: (info: InboxBehaviorInfo) => Promise<void>;
  onChoose: (isMoving: boolean) => void;
  /** Offers to remove the entry. */
  onDelete?: () => void;
};

const followSender = (changed: () => void) => dispatchSender.listen(changed);

/** The choices that an entry's step offers. */
export default function InboxStepActions(props: InboxStepActionsProps) {
  const { entry, onBehavior, onChoose, onDelete } = props;
  const step = useMemo(() => readStep(entry.stepBody), [entry.stepBody]);
  const from = entry.ruleStep ?? "";
  const [isBusy, setBusy] = useState(false);
  // The entry moves on with what was written for it, also when it was closed meanwhile.
  const isUnsent = useSyncExternalStore(followSender, () =>
    dispatchSender.items.some(({ state, content }) => state !== "held" && content.inboxId === entry.id),
  );

  /** Nothing else can be chosen before it is known where the entry stands. */
  const wait = async (moving: Promise<void>) => {
    setBusy(true);
    await moving;
    setBusy(false);
  };
  const choose = ({ behavior: handle, step: to }: InboxPath) => {
    const behavior = step.behaviors?.find((each) => each.handle === handle);
    onChoose(!handle || isMove(behavior));
    const moving = handle
      ? onBehavior({ step, behavior, entry, from, to })
      : InboxActions.advanceStep(entry.id!, from, to);
    void wait(moving);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: what happens by itself happens when the entry is opened
  useEffect(() => {
    const automatic = step.behaviors?.find(({ behavior }) => behavior === "automatic");
    if (automatic) void wait(onBehavior({ step, behavior: automatic, entry, from, to: automatic.target }));
  }, []);

  return (
    <>
      <ActionMenuList
        variant={Platform.isPhone ? "button" : "list"}
        network={isBusy || isUnsent}
        buttons={(step.paths ?? []).map((path, index) => ({
          id: index,
          label: path.label ?? path.step,
          icon: path.icon,
          readonly: !path.step,
          fn: () => choose(path),
        }))}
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
