import { newUuid } from "../../../core/support/records/ids";
import { useLastingState } from "../../../ui/layout/thrownPage";
import { InboxActions } from "../InboxActions";
import { type InboxBehaviorInfo, isMove } from "../InboxStep";

type Running = {
  id: string;
  info: InboxBehaviorInfo;
  /** Whoever waits for it has gone with a page that the phone threw away. */
  finish?: () => void;
};

/** What a step asks for besides moving the entry; one at a time. */
export function useInboxBehavior(finishEntry: (step: string, moving: Promise<unknown>) => void) {
  const [running, setRunning] = useLastingState<Running | undefined>("inbox behavior", undefined);

  /** Over once the entry has moved on, or has been left as it was. Answers false when it could not be moved. */
  const start = (info: InboxBehaviorInfo): Promise<boolean> => {
    const { behavior, entry, from, to } = info;
    if (isMove(behavior)) {
      const moving = InboxActions.advanceStep(entry.id!, from, to);
      if (behavior?.behavior === "ux" && behavior.fields === "close") finishEntry(to ?? from, moving);
      return moving;
    }
    return new Promise((resolve) => setRunning({ id: newUuid(), info, finish: () => resolve(true) }));
  };

  const complete = async (isDone: boolean) => {
    setRunning(undefined);
    const advanced = InboxActions.inboxAdvanced(running?.info.entry.id);
    if (isDone) await advanced;
    running?.finish?.();
  };

  return { running, start, complete };
}
