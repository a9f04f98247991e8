/*
 * Shows how a record's draft stands, with the buttons that save or discard it. What it shows is
 * read from the draft on each render; the only state of its own is whether a discard is being
 * asked about. Saving takes one press. Discarding takes two: the first swaps the button for a
 * pair, and the second of that pair calls the draft's `discard`.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { writeOn } from "../../ui/focus/writeOn";
import { useSecondPress } from "../../ui/forms/useSecondPress";
import { whenSettled } from "../../ui/forms/whenSettled";
import { failureText } from "../../ui/loading/failureText";
import type { AdminEntity } from "./AdminEntity";

/** Says what becomes of the changes to a record, for all of its tabs. */
export default function SaveBar({ draft }: { draft: RecordDraft<AdminEntity> }) {
  const { isChanged, isSaving, failure, isGone, fault } = draft;
  // A `fault` alone doesn't bring up the bar; it is told only while one of these holds.
  if (!isChanged && !isSaving && !failure && !isGone) return null;
  // One message at a time: a fault goes before a deletion, that before a failure, and "Not saved
  // yet" comes last. After a failure the Save button stays even without changes, so that the admin
  // can try again. A fault disables it.
  return (
    <div className="save-bar">
      <span role="status" className={failure || isGone || fault ? "is-failed" : undefined}>
        {fault ??
          (isGone ? (
            <FormattedMessage id="console.gone" defaultMessage="Somebody else has deleted this." />
          ) : failure ? (
            failureText(failure)
          ) : (
            isChanged && <FormattedMessage id="console.unsaved" defaultMessage="Not saved yet" />
          ))}
      </span>
      {isChanged && <DiscardButton disabled={isSaving} onDiscard={draft.discard} />}
      {(isChanged || isSaving || failure) && (
        <Button
          variant="contained"
          disabled={Boolean(fault)}
          loading={isSaving}
          onClick={whenSettled(() => {
            // The answer of `save` isn't awaited here: the outcome shows in the draft's fields,
            // and the focus moves on without waiting for it.
            draft.save();
            writeOn();
          })}
        >
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      )}
    </div>
  );
}

type DiscardButtonProps = { disabled: boolean; onDiscard: () => void };

/** Asks first: on a laptop it lies where the "Save" of a page's dialogs was. */
function DiscardButton({ disabled, onDiscard }: DiscardButtonProps) {
  // The callback goes to the hook and not onto the first button, which can therefore only ask.
  const press = useSecondPress(onDiscard);
  if (!press.isAsking) {
    return (
      // By its key it is another button than "Keep editing", or a double click would answer.
      <Button key="ask" color="inherit" disabled={disabled} autoFocus={press.takesFocus} onClick={press.ask}>
        <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
      </Button>
    );
  }
  // The focus starts on the button that keeps the changes, so an Enter pressed too soon loses
  // nothing.
  return (
    <>
      <Button color="inherit" autoFocus onClick={press.cancel}>
        <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
      </Button>
      <Button color="error" disabled={disabled} onClick={press.confirm}>
        <FormattedMessage id="button.discard" defaultMessage="Discard" />
      </Button>
    </>
  );
}
