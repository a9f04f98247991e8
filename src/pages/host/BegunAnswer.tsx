import { useContext } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import DraftNotice from "../../ui/notices/DraftNotice";
import { PageContext, usePage } from "./usePage";

type BegunAnswerProps = {
  /** The page is about one day. */
  isOfDay: boolean;
  onDiscard: () => void;
};

/** What somebody has to know of answers that they haven't saved yet: when they began them, and after midnight for which day. */
export default function BegunAnswer({ isOfDay, onDiscard }: BegunAnswerProps) {
  const { draft } = useContext(PageContext);
  const day = usePage(({ begunFor }) => begunFor);
  const today = useCalendarDay();
  return (
    <>
      <DraftNotice writtenAt={day ? draft?.writtenAt : undefined} onDiscard={onDiscard} />
      {draft && day && day !== today && !isOfDay && (
        <p role="status" className="text-muted">
          <FormattedMessage
            id="page.answer-day"
            defaultMessage="Your answers are for {day}."
            values={{ day: dayjs(day).format("LL") }}
          />
        </p>
      )}
    </>
  );
}
