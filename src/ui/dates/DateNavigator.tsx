import { ButtonBase } from "@mui/material";
import { lazy, type ReactNode, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import ScreenTitle from "../layout/ScreenTitle";
import { retriable } from "../loading/retriable";
import { dateLabel, isToday, stepDate } from "./dateSteps";

const DatePickerDialog = lazy(retriable(() => import("./DatePickerDialog")));

type DateNavigatorProps = {
  date: Dayjs;
  change: (date: Dayjs) => void;
  /** Gets a date that was named, not stepped to, in place of `change`. */
  onPick?: (date: Dayjs) => void;
  /** What the arrows step by: a unit of time, or "jumpMonth". */
  duration?: string;
  /** After a step the date moves to the start of this unit. */
  alignDate?: string;
  /** "week", "weekMonth" or a pattern. */
  format?: string;
  /** Replaces the label. */
  header?: ReactNode;
  asTitle?: boolean;
  /** Beside the title. */
  switcher?: ReactNode;
  className?: string;
};

/** A date with arrows to its neighbours and a calendar behind its label. */
export default function DateNavigator(props: DateNavigatorProps) {
  const { date, change, onPick = change, duration, alignDate, format } = props;
  const { header, asTitle, switcher, className } = props;
  const [isPicking, setPicking] = useState(false);
  const { formatMessage } = useIntl();

  const label = header ?? dateLabel(date, format);
  const pressLabel = () => {
    if (alignDate === "week" || isToday(date)) setPicking(true);
    else onPick(dayjs());
  };
  const picker = isPicking && (
    <Suspense>
      <DatePickerDialog date={date} onChoose={onPick} onClose={() => setPicking(false)} />
    </Suspense>
  );

  if (asTitle) {
    return (
      <div className={className}>
        <div className="date-title">
          <ScreenTitle label={label} onClick={pressLabel} />
          {switcher}
        </div>
        {picker}
      </div>
    );
  }
  const arrow = (step: 1 | -1) => (
    <ButtonBase
      className="date-step"
      aria-label={
        step === 1
          ? formatMessage({ id: "date.next", defaultMessage: "Next" })
          : formatMessage({ id: "date.previous", defaultMessage: "Previous" })
      }
      onClick={() => change(stepDate(date, step, duration, alignDate))}
    >
      <i aria-hidden className={`fas fa-chevron-${step === 1 ? "right" : "left"}`} />
    </ButtonBase>
  );
  return (
    <div className={className}>
      <div className="date-navigator">
        {arrow(-1)}
        <ButtonBase className="date-label" aria-live="polite" onClick={pressLabel}>
          {label}
        </ButtonBase>
        {arrow(1)}
      </div>
      {picker}
    </div>
  );
}
