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
  /** Where somebody is asked whether to leave, and nothing once they have stayed. */
  const [asked, setAsked] = useState<Element | null>();
  const { formatMessage } = useIntl();
  const submit = whenSettled(session.save);
  /** Who opened it by mistake leaves by the key alone, which the question would lead back each time. */
  const handleBackKey = () => {
    const place = (document.activeElement ?? document.body) as HTMLElement;
    // Some fields hand on what is typed only when they are left.
    flushSync(() => place.blur());
    if (session.isUntouched) session.close();
    else setAsked(place);
  };
  const choose = (date: string) => state.features.time !== "readonly" && session.change(dateChange, date);

  return (
    <div className="editor-top-bar">
      {asked ? (
        <DiscardConfirmBar from={asked} onConfirm={session.discard} onCancel={() => setAsked(null)} />
      ) : (
        <>
          <BackKeyButton onPress={handleBackKey} />
          <IconButton
            // After the question the focus comes back to what asked it.
            autoFocus={asked === null}
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
            onClick={({ currentTarget }) => setAsked(currentTarget)}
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
