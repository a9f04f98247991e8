import { useContext } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import DraftNotice from "../../ui/notices/DraftNotice";
import { PageContext, usePage } from "./usePage";

/** What somebody has to know of answers that they haven't saved yet: when they began them, and after midnight for which day. */
export default function BegunAnswer({ onDiscard }: { onDiscard: () => void }) {
  const { draft } = useContext(PageContext);
  const day = usePage(({ begunFor }) => begunFor);
  const today = useCalendarDay();
  return (
    <>
      <DraftNotice writtenAt={day ? draft?.writtenAt : undefined} onDiscard={onDiscard} />
      {draft && day && day !== today && (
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
