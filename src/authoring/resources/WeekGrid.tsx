import type { HTMLAttributes } from "react";
import { useIntl } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { classNames } from "../../ui/layout/classNames";

const days = [0, 1, 2, 3, 4, 5, 6];
const hours = Array.from({ length: 24 }, (_, hour) => hour);

/** A week by its hours, from Sunday to Saturday as booking counts the days. */
export default function WeekGrid({ className, ...grid }: HTMLAttributes<HTMLDivElement>) {
  const { formatMessage } = useIntl();
  return (
    <section
      className="availability-week"
      aria-label={formatMessage({ id: "console.week", defaultMessage: "Opening hours of the week" })}
    >
      <div className="week-days" dir="ltr">
        {days.map((day) => (
          <span key={day}>{dayjs().day(day).format("ddd")}</span>
        ))}
      </div>
      <div className="week-hours">
        {hours.map((hour) => (
          <span key={hour}>{`${String(hour).padStart(2, "0")}:00`}</span>
        ))}
      </div>
      <div className={classNames("week-grid", className)} dir="ltr" {...grid} />
    </section>
  );
}
