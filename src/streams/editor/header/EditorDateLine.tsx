import { IconButton, InputBase } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import DatePickerButton from "../../../ui/dates/DatePickerButton";
import { pressedBy } from "../../../ui/focus/presses/pressedBy";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import { useShownTime } from "../../../ui/forms/dates/useShownTime";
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
  // Whoever types "09:00 AM" passes 9 PM: an end that made way for that comes back.
  const formerEnd = useRef<string | null>(undefined);
  const startChange = (time: string) => {
    formerEnd.current ??= dispatch.endTime;
    if (formerEnd.current) changeTime(formerEnd.current, "end");
    changeTime(time, "start");
  };
  const line = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus();
  const isByMouse = useRef(false);
  return (
    <div ref={line} className="editor-date-line">
      <DatePickerButton date={dispatch.when} format="ll" onChange={dateChange} />
      <IconButton
        aria-label={formatMessage({ id: "dispatch.time", defaultMessage: "Time of day" })}
        aria-pressed={isTimed}
        color={isTimed ? "primary" : "default"}
        onPointerDown={(event) => {
          isByMouse.current = pressedBy(event) === "mouse";
        }}
        onClick={() => {
          toggleTime();
          // The time of now is hardly the one that is meant. A finger would bring the phone's clock along.
          if (isByMouse.current) focusNext(() => line.current?.querySelector("input"));
          isByMouse.current = false;
        }}
        sx={{ width: 44, height: 44, fontSize: 18 }}
      >
        <i aria-hidden className="fal fa-clock" />
      </IconButton>
      {dispatch.startTime && (
        <span className="editor-times">
          <EditorTimeField
            label={formatMessage({ id: "dispatch.time.start", defaultMessage: "Start" })}
            time={dispatch.startTime}
            onChange={startChange}
            onLeave={() => {
              formerEnd.current = undefined;
            }}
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

type EditorTimeFieldProps = {
  label: string;
  time?: string;
  onChange: (time: string) => void;
  onLeave?: () => void;
};

/** Phones bring a wheel or a clock of their own for this. */
function EditorTimeField({ label, time, onChange, onLeave }: EditorTimeFieldProps) {
  const written = time ? machineFormat(time, "HH:mm") : "";
  const [text, setText] = useFollowedState(written, (shown) => shown);
  const inputRef = useShownTime(text);
  return (
    <InputBase
      type="time"
      inputRef={inputRef}
      inputProps={{ "aria-label": label }}
      onChange={({ target }) => {
        setText(target.value);
        // Half a time is none yet.
        if (target.value) onChange(dayjs(target.value, "HH:mm").toISOString());
      }}
      onBlur={() => {
        setText(written);
        onLeave?.();
      }}
      sx={{ height: 44 }}
    />
  );
}
