/*
 * Shows how the outbox items of a dispatch are faring: stuck, being taken back, or uploading. It
 * follows the sender's list, picks the items that belong to the dispatch and draws the first of
 * these states that applies, or nothing. The stuck note explains the reason and offers to send
 * again, edit or discard. Those actions go to the sender or the editor, and the note changes when
 * the sender reports a change.
 */
import { Button, LinearProgress } from "@mui/material";
import { useSyncExternalStore } from "react";
import { FormattedMessage, type MessageDescriptor, useIntl } from "react-intl";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { wordsOf } from "../../core/support/texts/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { dispatchSender, EditRefusal, type WaitingDispatch } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { DispatchEditor } from "../../ui/embedded";
import OwnClicks from "../../ui/files/OwnClicks";
import { useCardDialogs } from "./CardDialogs";

/**
 * Defined outside the component so that it stays the same function. React would unsubscribe and
 * subscribe again on each render if it were made anew there.
 */
const followSender = (changed: () => void) => dispatchSender.listen(changed);
/** What an earlier run has tried waits for word of that. */
const isStopped = ({ state, files, tried }: OutboxItem) =>
  (state === "waiting" ? tried : state !== "sending") || files.some(({ hasFailed }) => hasFailed);
/** It didn't go out, or waits behind one that didn't. */
const isStuck = (item: OutboxItem) =>
  isStopped(item) ||
  (item.state === "waiting" &&
    dispatchSender.items.some(({ lane, state }) => lane === item.lane && state === "failed"));

/** Says of a dispatch that the server doesn't have it as it is shown, why that is, and lets its author act. */
export default function UnsentNote({ dispatch }: { dispatch: Dispatch }) {
  // The result isn't needed, only the new render when the sender's list changes. React compares
  // the lists by reference, so the sender has to replace its list on a change rather than alter it
  // in place.
  useSyncExternalStore(followSender, () => dispatchSender.items);
  const items = LocalDispatches.itemsOf(dispatch);
  // An item that was never tried counts as stuck too if a failed one shares its lane, since it
  // waits behind that one. Withdrawn items are passed over here and get their own note below,
  // unless another item is stuck.
  const stuck = items.find((item) => !item.isWithdrawn && isStuck(item));
  if (stuck) return <Stuck dispatch={dispatch} items={items} stuck={stuck} />;
  if (items.some(({ isWithdrawn }) => isWithdrawn)) return <Withdrawing />;
  return items.length > 0 && <Uploading items={items} />;
}

const Withdrawing = () => (
  <div role="status" className="unsent-note">
    <p>
      <FormattedMessage
        id="outbox.withdrawing"
        defaultMessage="It may have arrived already, and is being taken back."
      />
    </p>
  </div>
);

type Item = OutboxItem<WaitingDispatch>;
type StuckProps = { dispatch: Dispatch; items: readonly Item[]; stuck: Item };

function Stuck({ dispatch, items, stuck }: StuckProps) {
  const { formatMessage } = useIntl();
  const { open, dialog } = useCardDialogs();
  const { id, content, reason, state } = stuck;
  // The refusals listed in EditRefusal leave out the button for sending again. Any other reason,
  // or none at all, keeps it.
  const mayGoOn = !Object.values<string | undefined>(EditRefusal).includes(reason);
  // Without an id the content was never stored as an entry, and a deleted entry no longer exists
  // to be changed. In both cases the editor starts from the outbox item; otherwise it opens the
  // stored entry. This also means that content.id is set wherever isNew is false.
  const isNew = !content.id || reason === EditRefusal.Deleted;
  const edit = () =>
    open((close) => (
      <DispatchEditor
        open
        {...(isNew ? { unsent: id } : { id: content.id!, known: dispatch })}
        close={() => close()}
      />
    ));
  // Goes through all items of the dispatch, not just the one that the note is about.
  const sendNow = () => {
    for (const item of items) dispatchSender.retry(item.id);
  };
  const discard = () => {
    const question = isNew
      ? formatMessage({ id: "confirm.delete", defaultMessage: "Are you sure you want to delete?" })
      : formatMessage({
          id: "dispatch.unsent.drop",
          defaultMessage: "Drop your change? The entry itself stays.",
        });
    // The entry keeps its text, the change's own is gone after this.
    const text = isNew ? "" : wordsOf(content.body ?? "");
    // For a change, the question is followed by an empty line and the words that would be lost.
    // For a new entry the text is empty and is filtered out, so the question stands alone.
    // Cancelling leaves every item as it is.
    if (!window.confirm([question, text].filter(Boolean).join("\n\n"))) return;
    for (const item of items) dispatchSender.discard(item.id);
  };
  return (
    <OwnClicks>
      <div role="status" className="unsent-note">
        <p>
          <strong>
            <FormattedMessage id="dispatch.comment-unsent" defaultMessage="Not sent" />
          </strong>{" "}
          <FormattedMessage {...reasonOf(stuck)} /> {lostFile(stuck)?.reason}
        </p>
        {mayGoOn && (
          <Button size="small" onClick={sendNow}>
            {state === "held" ? (
              <FormattedMessage id="dispatch.submit" defaultMessage="Submit" />
            ) : (
              <FormattedMessage id="button.try-again" defaultMessage="Try again" />
            )}
          </Button>
        )}
        <Button size="small" onClick={edit}>
          <FormattedMessage id="dispatch.edit.editEntry" defaultMessage="Edit" />
        </Button>
        <Button size="small" color="error" onClick={discard}>
          <FormattedMessage id="dispatch.edit.delete" defaultMessage="Delete" />
        </Button>
        {dialog}
      </div>
    </OwnClicks>
  );
}

/**
 * Shows the progress of the first item's files, counting those that have no attachment id yet. The
 * slowest sets the bar: files at 20 and 60 give 20, so it can't look finished while one is still
 * behind.
 */
function Uploading({ items }: { items: readonly OutboxItem[] }) {
  const { formatMessage } = useIntl();
  const waiting = (items[0]?.files ?? []).filter(({ attachmentId }) => !attachmentId);
  // Without this, Math.min would get no arguments and return Infinity once the last file has its
  // id.
  if (waiting.length === 0) return null;
  return (
    <LinearProgress
      variant="determinate"
      value={Math.min(...waiting.map(({ progress }) => progress))}
      aria-label={formatMessage({ id: "upload.title", defaultMessage: "Uploading" })}
    />
  );
}

type Reason = MessageDescriptor & { values?: Record<string, string> };

/**
 * Keyed by the reason that an item carries. A reason may be missing here although the type doesn't
 * say so, which is why the lookup has a fallback.
 */
const known: Record<string, Reason> = {
  [EditRefusal.Changed]: {
    id: "dispatch.unsent.changed",
    defaultMessage: "This entry has been changed since you began.",
  },
  [EditRefusal.Deleted]: {
    id: "dispatch.unsent.deleted",
    defaultMessage: "This entry has been deleted meanwhile.",
  },
  [EditRefusal.NoTracker]: {
    id: "dispatch.no-tracker",
    defaultMessage: "This kind of entry no longer exists.",
  },
  [EditRefusal.NoLane]: {
    id: "dispatch.unsent.closed-lane",
    defaultMessage: "You can’t post where it belongs.",
  },
};

const lostFile = ({ files }: OutboxItem) => files.find(({ hasFailed }) => hasFailed);

/**
 * The order of the checks decides what is told when several things apply. A failed file comes
 * first, then the reason of the refusal, then the held state; what remains is told that it will go
 * out by itself.
 */
function reasonOf(item: OutboxItem): Reason {
  const { state, reason } = item;
  const lost = lostFile(item);
  if (lost) {
    return {
      id: "upload.failed",
      defaultMessage: "{name} could not be uploaded.",
      values: { name: lost.file.name },
    };
  }
  // A reason without a message of its own is quoted as it came.
  if (reason) {
    return (
      known[reason] ?? {
        id: "dispatch.unsent.refused",
        defaultMessage: "The server doesn't take it: {reason}",
        values: { reason },
      }
    );
  }
  if (state === "held") {
    return { id: "dispatch.unsent.held", defaultMessage: "It waits until you have finished it." };
  }
  return {
    id: "dispatch.unsent.later",
    defaultMessage: "It goes out by itself as soon as possible.",
  };
}
