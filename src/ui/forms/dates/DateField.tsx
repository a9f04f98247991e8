import { IconButton, InputAdornment } from "@mui/material";
import { lazy, Suspense, useEffect, useId, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs, machineFormat } from "../../../core/support/dates/dates";
import { isComposing } from "../../keyboard/isComposing";
import { retriable } from "../../loading/retriable";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import { ownWriting } from "./ownWriting";
import { typedDay } from "./typedDay";

const DatePickerDialog = lazy(retriable(() => import("../../dates/DatePickerDialog")));

const earliestBirthday = "1900-01-01";

/** A day, typed as people write it or chosen in a calendar. What is typed counts once the field is left. */
export default function DateField(props: FieldWidgetProps) {
  const { field, label, value, defaultValue, config = {}, change, disabled, className } = props;
  const { format = "ll", openTo, opensAt, isBirthday } = config;
  const id = useId();
  const { formatMessage } = useIntl();
  const [isPicking, setPicking] = useState(false);
  const hasWrittenDefault = useRef(false);
  const isEntering = useRef(false);

  const stored = read(value);
  const written = stored?.format(format) ?? "";
  const [{ text, isWrong }, setDraft] = useFollowedState(written, (shown) => ({
    text: shown,
    isWrong: false,
  }));

  useEffect(() => {
    if (value || hasWrittenDefault.current) return;
    hasWrittenDefault.current = true;
    const first = read(defaultValue);
    if (first) change(field, machineFormat(first));
  });

  function store(day: string | undefined) {
    hasWrittenDefault.current = true;
    setDraft({ text: day ? dayjs(day).format(format) : "", isWrong: false });
    if (day !== (stored ? machineFormat(stored) : undefined)) change(field, day);
  }

  function finish() {
    if (text === written) return;
    if (!text.trim()) return store(undefined);
    const today = machineFormat(dayjs());
    const day = typedDay(text, ownWriting(format, dayjs().year() + (isBirthday ? 0 : 20)));
    if (day && !(isBirthday && (day < earliestBirthday || day > today))) store(day);
    else setDraft({ text, isWrong: true });
  }

  const calendarButton = (
    <InputAdornment position="end">
      <IconButton
        id={`${id}-calendar`}
        edge="end"
        size="small"
        disabled={disabled}
        aria-haspopup="dialog"
        aria-label={formatMessage({ id: "date.choose", defaultMessage: "Choose a date" })}
        aria-labelledby={label ? `${id}-calendar ${id}-label` : undefined}
        onClick={() => setPicking(true)}
      >
        <i aria-hidden className="far fa-calendar" />
      </IconButton>
    </InputAdornment>
  );

  return (
    <>
      <FieldInput
        id={id}
        label={label}
        value={text}
        disabled={disabled}
        className={className}
        error={isWrong}
        helperText={
          isWrong && formatMessage({ id: "field.date-invalid", defaultMessage: "Please enter a valid date" })
        }
        autoComplete="off"
        // Typing replaces the whole date, a second tap goes into it. WebKit drops what is selected before a press ends.
        onMouseDown={({ target }) => {
          isEntering.current = target !== document.activeElement;
        }}
        onClick={({ target }) => {
          if (!isEntering.current || !(target instanceof HTMLInputElement)) return;
          if (target.selectionStart === target.selectionEnd) target.select();
        }}
        onChange={({ target }) => setDraft({ text: target.value, isWrong: false })}
        onBlur={finish}
        // Enter and Ctrl+S save the form around the field.
        onKeyDown={(event) => {
          if (isComposing(event)) return;
          if (event.key === "Enter" || event.ctrlKey || event.metaKey) finish();
        }}
        slotProps={{ input: { endAdornment: calendarButton } }}
      />
      {isPicking && (
        <Suspense>
          <DatePickerDialog
            date={stored}
            opensAt={opensAt ? dayjs(opensAt) : undefined}
            openTo={openTo}
            minDate={isBirthday ? dayjs(earliestBirthday) : undefined}
            maxDate={isBirthday ? dayjs() : undefined}
            onChoose={(day) => store(machineFormat(day))}
            onClose={() => setPicking(false)}
          />
        </Suspense>
      )}
    </>
  );
}

function read(value: unknown): Dayjs | null {
  const date = value ? dayjs(value as string) : null;
  return date?.isValid() ? date : null;
}
