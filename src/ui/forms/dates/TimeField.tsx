import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { minutesToString } from "../../../core/support/dates/minutesOfDay";
import FieldInput from "../FieldInput";
import { useFollowedState } from "../useFollowedState";
import { useShownTime } from "./useShownTime";

type TimeFieldProps = {
  name?: string;
  label?: ReactNode;
  /** What is asked for, where no label stands in the field. */
  title?: string;
  /** Minutes after midnight. */
  value?: number | null;
  /** Gets a finished time, or nothing when the field was emptied. */
  onPick: (minutes?: number) => void;
  /** Gets every state on the way there: nothing for a time that lacks its minutes. */
  onType?: (minutes?: number) => void;
  disabled?: boolean;
  className?: string;
};

const wholeDay = 1440;

/** A time of day. Browsers and phones bring a clock or a wheel of their own for it. */
export default function TimeField(props: TimeFieldProps) {
  const { name, label, title, value, onPick, onType, disabled, className } = props;
  const { formatMessage } = useIntl();
  const written = typeof value === "number" ? minutesToString(value % wholeDay).padStart(5, "0") : "";
  const [{ text, isWrong }, setDraft] = useFollowedState(written, (shown) => ({
    text: shown,
    isWrong: false,
  }));
  const inputRef = useShownTime(text);

  function finish(input: HTMLInputElement) {
    const isWrong = input.validity.badInput;
    // Devices offer to clear a time. Where it can't be taken away, it comes back.
    setDraft({ text: isWrong ? text : text || written, isWrong });
    if (!isWrong && text !== written) onPick(minutesOf(text));
  }

  return (
    <FieldInput
      type="time"
      inputRef={inputRef}
      name={name}
      label={label}
      disabled={disabled}
      className={className}
      error={isWrong}
      helperText={
        isWrong && formatMessage({ id: "field.time-invalid", defaultMessage: "Please enter a valid time" })
      }
      sx={{ flex: "1 1 132px", minWidth: 0 }}
      slotProps={{ htmlInput: { "aria-label": label ? undefined : title }, inputLabel: { shrink: true } }}
      onChange={({ target }) => {
        setDraft({ text: target.value, isWrong: false });
        onType?.(minutesOf(target.value));
      }}
      onBlur={({ target, relatedTarget }) => {
        const input = target as HTMLInputElement;
        // An end that moves with its start is drawn anew, and a click into it misses if it has no focus by then.
        if (isClicked(relatedTarget)) setTimeout(finish, 0, input);
        else finish(input);
      }}
      // Enter and Ctrl+S save the form around the field.
      onKeyDown={({ key, ctrlKey, metaKey, target }) => {
        if (key === "Enter" || ctrlKey || metaKey) finish(target as HTMLInputElement);
      }}
    />
  );
}

/** Phones open their clock at once, with the time that stands there by then. */
const isClicked = (next: EventTarget | null) =>
  next instanceof HTMLInputElement && next.type === "time" && matchMedia("(pointer: fine)").matches;

function minutesOf(text: string): number | undefined {
  const [hours, minutes] = text.split(":").map(Number);
  return minutes === undefined ? undefined : hours! * 60 + minutes;
}
