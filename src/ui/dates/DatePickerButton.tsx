import { ButtonBase } from "@mui/material";
import { lazy, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import { retriable } from "../loading/retriable";
import { dateLabel } from "./dateSteps";

const DatePickerDialog = lazy(retriable(() => import("./DatePickerDialog")));

type DatePickerButtonProps = {
  date: Dayjs | string;
  /** Gets the chosen day as "YYYY-MM-DD". */
  onChange: (date: string) => void;
  format?: string;
  /** Says "TODAY" for today. */
  showToday?: boolean;
};

/** A date that opens a calendar. */
export default function DatePickerButton({ date, onChange, format, showToday }: DatePickerButtonProps) {
  const [isPicking, setPicking] = useState(false);
  const { formatMessage, locale } = useIntl();
  const day = dayjs(date);
  const today = useCalendarDay();
  const label =
    showToday && machineFormat(day) === today
      ? formatMessage({ id: "button.today", defaultMessage: "Today" }).toLocaleUpperCase(locale)
      : dateLabel(day, format);
  return (
    <>
      <ButtonBase
        aria-haspopup="dialog"
        onClick={() => setPicking(true)}
        sx={{ minHeight: 44, px: 1, font: "inherit", borderRadius: 1 }}
      >
        {label}
      </ButtonBase>
      {isPicking && (
        <Suspense>
          <DatePickerDialog
            date={day}
            onChoose={(chosen) => onChange(machineFormat(chosen))}
            onClose={() => setPicking(false)}
          />
        </Suspense>
      )}
    </>
  );
}
