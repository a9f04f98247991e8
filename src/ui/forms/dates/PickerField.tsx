import { Box } from "@mui/material";
import { DatePicker } from "@mui/x-date-pickers/DatePicker";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import { TimePicker } from "@mui/x-date-pickers/TimePicker";
import { type ReactNode, useId } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { useLatest } from "../../../core/support/state/useLatest";
import { fieldSize } from "../FieldInput";
import { DateWords } from "./DateWords";
import { pickerTexts } from "./pickerTexts";
import { TimeOfDayUtils } from "./TimeOfDayUtils";
import { usePickDraft } from "./usePickDraft";
import { useTypedParts } from "./useTypedParts";

type PickerFieldProps = {
  kind: "date" | "time";
  name?: string;
  label?: ReactNode;
  /** What is picked, where no label stands in the field. */
  title?: string;
  value: Dayjs | null;
  /** Gets a finished date or time, or null when the field was emptied. */
  onPick: (value: Dayjs | null) => void;
  /** Gets every state on the way there, such as a time that lacks its minutes. */
  onType?: (value: Dayjs | null) => void;
  disabled?: boolean;
  className?: string;
  /** Settings of the date's field. */
  date?: { format?: string; openTo?: "day" | "month" | "year" };
};

/** A date or a time of day, typed or chosen. */
export default function PickerField(props: PickerFieldProps) {
  const { kind, name, label, title = label, value, onPick, onType, disabled, className, date } = props;
  const id = useId();
  const { formatMessage, locale } = useIntl();
  const { data: texts } = useLatest(() => pickerTexts(locale), [locale]);
  const { picker, frame, fieldRef, isUnfinished } = usePickDraft(value, onPick, onType);
  const typing = useTypedParts(fieldRef);

  const shared = {
    ...picker,
    name,
    label,
    disabled,
    slotProps: {
      field: { fieldRef },
      textField: {
        id,
        fullWidth: true,
        size: fieldSize(),
        className,
        error: isUnfinished,
        helperText: isUnfinished && unfinishedText(),
      },
      popper: { "aria-labelledby": `${id}-label` },
      toolbar: { sx: toolbarLook },
      dialog: { sx: sheetLook },
    },
  };
  function unfinishedText() {
    return kind === "date"
      ? formatMessage({ id: "field.date-invalid", defaultMessage: "Please enter a valid date" })
      : formatMessage({ id: "field.time-invalid", defaultMessage: "Please enter a valid time" });
  }

  return (
    <LocalizationProvider
      dateAdapter={kind === "time" ? TimeOfDayUtils : DateWords}
      adapterLocale={dayjs.locale()}
      localeText={{
        ...texts,
        cancelButtonLabel: formatMessage({ id: "button.cancel", defaultMessage: "Cancel" }),
        ...(typeof title === "string" && { datePickerToolbarTitle: title, timePickerToolbarTitle: title }),
      }}
    >
      {/* A date needs more room than a time, or its year is cut off. */}
      <Box {...frame} {...typing} sx={kind === "date" ? dateLook : { flex: "1 1 132px", minWidth: 0 }}>
        {kind === "date" ? <DatePicker {...shared} {...date} /> : <TimePicker {...shared} />}
      </Box>
    </LocalizationProvider>
  );
}

const dateLook = {
  flex: "1 1 168px",
  minWidth: 0,
  "& .MuiPickersSectionList-root": { direction: "inherit", justifyContent: "start" },
};

/** The pickers measure their header by headings, which are small in this client. */
const toolbarLook = {
  "& .MuiTypography-overline": { textTransform: "none", fontSize: 15, lineHeight: 1.4 },
  "& .MuiPickersToolbarText-root, & .MuiDatePickerToolbar-title": { fontSize: 34, lineHeight: 1.2 },
};

/** A seventh of a small phone, without the gap between two days. */
const dayWidth = "min(44px, 100vw / 7 - 4px)";

/** Within reach of the thumb. */
const sheetLook = {
  "& .MuiDialog-container": { alignItems: "flex-end" },
  "& .MuiDialog-paper": {
    width: "100%",
    m: 0,
    pb: "env(safe-area-inset-bottom)",
    borderRadius: "16px 16px 0 0",
  },
  "& .MuiDateCalendar-root": { width: "100%", height: "auto", maxHeight: "none" },
  "& .MuiPickerDay-root": { "--PickerDay-size": dayWidth },
  "& .MuiDayCalendar-weekDayLabel": { width: dayWidth },
  "& .MuiDayCalendar-slideTransition": { minHeight: 6 * 48 },
};
