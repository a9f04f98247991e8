import { useEffect } from "react";
import { Refusal } from "../../../core/server/Refusal";
import { mergeDeep } from "../../../core/support/documents/mergeDeep";
import { EntityKind } from "../../../core/support/records/EntityKind";
import { useLatest } from "../../../core/support/state/useLatest";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import type { InboxEntry } from "../../../dispatch/inbox/InboxEntry";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import { DispatchEditor } from "../../../ui/embedded";
import { useLastingState } from "../../../ui/layout/thrownPage";
import { notices } from "../../../ui/notices/notices";
import { inboxBatch, inboxRule } from "../InboxStep";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** Writes a dispatch for the entry, beginning with what is known from the one that the entry is about. */
export default function InboxDispatchBehavior({ info, isGone, complete }: InboxBehaviorProps) {
  const { entry, behavior } = info;
  const { data: values, loading, error } = useLatest(() => loadValues(entry), [entry.id]);
  const [isSent, setSent] = useLastingState("inbox dispatch sent", false);
  const end = useStableCallback(complete);
  // Its author can also give up what waits to be sent.
  useEffect(
    () =>
      dispatchSender.listen(({ state, content }) => {
        if (state === "dropped" && content.inboxId === entry.id) end(false);
      }),
    [entry.id, end],
  );
  // Without them it would be sent as if nothing were known. What its author may not read can't be waited for.
  const isUnread = error !== undefined && !(error instanceof Refusal);
  useEffect(() => {
    if (!isUnread) return;
    notices.show(notLoaded);
    end(false);
  }, [isUnread, end]);
  const isTaken = isGone && !isSent;
  useEffect(() => {
    if (isTaken) notices.show(taken);
  }, [isTaken]);
  if (loading || isUnread || isSent) return null;
  return (
    <DispatchEditor
      open
      opts={{
        user: entry.sinkId ?? undefined,
        tracker: behavior?.fields,
        batchId: inboxBatch(entry),
        rule: inboxRule(info),
        data: mergeDeep(behavior?.data ?? {}, values ?? {}),
      }}
      close={(reason) => (reason === "save" ? setSent(true) : complete(false))}
      // The entry moves on with the stored dispatch, not before.
      onSave={() => complete(true)}
    />
  );
}

const notLoaded = {
  id: "error.unable-to-load",
  defaultMessage: "There was a problem loading the content. Please try again.",
};
const taken = {
  id: "inbox.taken",
  defaultMessage: "This has left your inbox: somebody else has finished it. What you are writing stays.",
};

async function loadValues({ entityKind, entityId }: InboxEntry): Promise<Dispatch["values"]> {
  if (entityKind !== EntityKind.Dispatch || !entityId) return undefined;
  const { data } = await DispatchService.Instance.loadDispatch(entityId);
  const loaded = data.dispatches?.entries?.[0];
  return loaded ? Dispatch.fromTransport(loaded).values : undefined;
}
