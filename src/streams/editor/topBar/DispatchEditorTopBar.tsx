import { Button, IconButton } from "@mui/material";
import { useState } from "react";
import { flushSync } from "react-dom";
import { FormattedMessage, useIntl } from "react-intl";
import DatePickerButton from "../../../ui/dates/DatePickerButton";
import BackKeyButton from "../../../ui/dialogs/BackKeyButton";
import DiscardConfirmBar from "../../../ui/dialogs/DiscardConfirmBar";
import { whenSettled } from "../../../ui/forms/whenSettled";
import { useEditor } from "../EditorContext";
import { canSave, isDateInHeader } from "../state/EditorState";
import { backToWriting, dateChange, options } from "../state/operations";
import DateChoiceButtons from "./DateChoiceButtons";

/** Leaves the editor, not without asking, or sends what was written. */
export default function DispatchEditorTopBar() {
  const { session, state } = useEditor();
  const { dispatch, trackerOptions } = state;
  const [isConfirming, setConfirming] = useState<boolean>();
  const { formatMessage } = useIntl();
  const submit = whenSettled(session.save);
  /** Who opened it by mistake leaves by the key alone, which the question would lead back each time. */
  const handleBackKey = () => {
    // Some fields hand on what is typed only when they are left, as they are for the question.
    flushSync(() => setConfirming(true));
    if (!session.isUntouched) return;
    setConfirming(undefined);
    session.close();
  };
  const choose = (date: string) => state.features.time !== "readonly" && session.change(dateChange, date);

  return (
    <div className="editor-top-bar">
      {isConfirming ? (
        <DiscardConfirmBar onConfirm={session.discard} onCancel={() => setConfirming(false)} />
      ) : (
        <>
          <BackKeyButton onPress={handleBackKey} />
          <IconButton
            // After the question the focus comes back to what asked it.
            autoFocus={isConfirming === false}
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
            onClick={() => setConfirming(true)}
            sx={{ width: 48, height: 48, fontSize: 18, color: "text.primary" }}
          >
            <i aria-hidden className="fas fa-times" />
          </IconButton>
          <div className="editor-top-bar-date">
            {isDateInHeader(state) &&
              (trackerOptions?.dateConfig === "choice" ? (
                <DateChoiceButtons
                  config={trackerOptions.dateConfigDetail}
                  date={dispatch.when}
                  onChange={choose}
                />
              ) : (
                <DatePickerButton date={dispatch.when} showToday onChange={choose} />
              ))}
          </div>
          <Button
            size="small"
            variant="outlined"
            disabled={!canSave(state)}
            onClick={(event) => {
              // Nobody finds a red field behind the directory.
              flushSync(() => session.change(backToWriting));
              // Nobody means to post nothing, and its author couldn't delete it.
              if (session.isBlank) leadToText(event.currentTarget);
              else submit(event);
            }}
            sx={{ minHeight: 40, px: 2 }}
          >
            <FormattedMessage id="dispatch.submit" defaultMessage="Submit" />
          </Button>
          <IconButton
            aria-label={formatMessage({ id: "options.title", defaultMessage: "Options" })}
            onClick={() => session.change(options, true)}
            sx={{ width: 48, height: 48, fontSize: 18 }}
          >
            <i aria-hidden className="fal fa-ellipsis-v" />
          </IconButton>
        </>
      )}
    </div>
  );
}

/** To the field that says "Say something...", below the title. */
function leadToText(button: Element): void {
  const editor = button.closest('[role="dialog"]')!;
  const texts = editor.querySelectorAll<HTMLElement>(
    '.editor-blocks :is(textarea:not([aria-hidden]), [role="textbox"])',
  );
  [...texts].at(-1)?.focus();
}
