import { Button } from "@mui/material";
import { useRef } from "react";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { whenSettled } from "../../ui/forms/whenSettled";
import { failureText } from "../../ui/loading/failureText";
import type { AdminEntity } from "./AdminEntity";

/** Lists of choices are left out: they would open again. */
const text = 'textarea, [contenteditable="true"], input[type="text"]:not([role="combobox"])';

/** Says what becomes of the changes to a record, for all of its tabs. */
export default function SaveBar({ draft }: { draft: RecordDraft<AdminEntity> }) {
  const { isChanged, isSaving, failure, isGone, fault } = draft;
  const written = useRef<HTMLElement>(null);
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
          // Whoever saves in the middle of a text by mouse writes on. A finger would bring the keyboard back.
          onPointerDown={({ pointerType }) => {
            written.current =
              pointerType === "mouse" ? document.querySelector<HTMLElement>(`:focus:is(${text})`) : null;
          }}
          onClick={whenSettled(() => {
            draft.save();
            written.current?.focus({ preventScroll: true });
            written.current = null;
          })}
        >
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      )}
    </div>
  );
}
