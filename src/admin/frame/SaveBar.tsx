import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { useWritingOn } from "../../ui/focus/useWritingOn";
import { whenSettled } from "../../ui/forms/whenSettled";
import { failureText } from "../../ui/loading/failureText";
import type { AdminEntity } from "./AdminEntity";

/** Says what becomes of the changes to a record, for all of its tabs. */
export default function SaveBar({ draft }: { draft: RecordDraft<AdminEntity> }) {
  const { isChanged, isSaving, failure, isGone, fault } = draft;
  const { keepText, writeOn } = useWritingOn();
  if (!isChanged && !isSaving && !failure && !isGone) return null;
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
      {isChanged && (
        <Button color="inherit" disabled={isSaving} onClick={draft.discard}>
          <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
        </Button>
      )}
      {(isChanged || isSaving || failure) && (
        <Button
          variant="contained"
          disabled={Boolean(fault)}
          loading={isSaving}
          onPointerDown={keepText}
          onClick={whenSettled(() => {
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
