import { IconButton, InputBase } from "@mui/material";
import { useIntl } from "react-intl";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import DatePickerButton from "../../../ui/dates/DatePickerButton";
import { useFollowedState } from "../../../ui/forms/useFollowedState";

type EditorDateLineProps = {
  dispatch: Dispatch;
  /** The dispatch has times. */
  isTimed: boolean;
  dateChange: (date: string) => void;
  toggleTime: () => void;
  changeTime: (time: string, which: "start" | "end") => void;
};

/** The day of a dispatch and, where wanted, from when to when. */
export default function EditorDateLine(props: EditorDateLineProps) {
  const { dispatch, isTimed, dateChange, toggleTime, changeTime } = props;
  const { formatMessage } = useIntl();
  return (
    <div className="editor-date-line">
      <DatePickerButton date={dispatch.when} format="ll" onChange={dateChange} />
      <IconButton
        aria-label={formatMessage({ id: "dispatch.time", defaultMessage: "Time of day" })}
        aria-pressed={isTimed}
        color={isTimed ? "primary" : "default"}
        onClick={toggleTime}
        sx={{ width: 44, height: 44, fontSize: 18 }}
      >
        <i aria-hidden className="fal fa-clock" />
      </IconButton>
      {dispatch.startTime && (
        <span className="editor-times">
          <EditorTimeField
            label={formatMessage({ id: "dispatch.time.start", defaultMessage: "Start" })}
            time={dispatch.startTime}
            onChange={(time) => changeTime(time, "start")}
          />
          –
          <EditorTimeField
            label={formatMessage({ id: "dispatch.time.end", defaultMessage: "End" })}
            time={dispatch.endTime ?? undefined}
            onChange={(time) => changeTime(time, "end")}
          />
        </span>
      )}
    </div>
  );
}

type EditorTimeFieldProps = { label: string; time?: string; onChange: (time: string) => void };

/** Phones bring a wheel or a clock of their own for this. */
function EditorTimeField({ label, time, onChange }: EditorTimeFieldProps) {
  const written = time ? machineFormat(time, "HH:mm") : "";
  const [text, setText] = useFollowedState(written, (shown) => shown);
  return (
    <InputBase
      type="time"
      value={text}
      inputProps={{ "aria-label": label }}
      onChange={({ target }) => setText(target.value)}
      // Whoever types "09:00 AM" passes 9 PM, for which the end would make way.
      onBlur={() => {
        // Half a time is none.
        if (!text) setText(written);
        else if (text !== written) onChange(dayjs(text, "HH:mm").toISOString());
      }}
      sx={{ height: 44 }}
    />
  );
}
