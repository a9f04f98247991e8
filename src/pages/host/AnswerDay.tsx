import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import { usePage } from "./usePage";

/** Says after midnight that a form which was begun before counts for the day that has ended. */
export default function AnswerDay() {
  const today = useCalendarDay();
  const day = usePage(({ begunFor }) => begunFor);
  if (!day || day === today) return null;
  return (
    <p role="status" className="text-muted">
      <FormattedMessage
        id="page.answer-day"
        defaultMessage="Your answers are for {day}."
        values={{ day: dayjs(day).format("LL") }}
      />
    </p>
  );
}
