/*
 * Lists things to do once in a period as lines that show whether they are done. For each entry the
 * list looks for a dispatch in the period around the date and gives it to the line and to the
 * click, so the caller learns whether there is one already.
 */
import { DateFormats } from "../../../core/support/dates/DateFormats";
import { periodKey } from "../../../core/support/dates/periodKey";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import ColorSwatch from "../../../ui/icons/ColorSwatch";
import FaIcon from "../../../ui/icons/FaIcon";
import { useOffersEntry } from "../useOffersEntry";

/** Something to do every day, or every period that `match` names. */
export type FixedEntry = { title?: string; icon?: string; color?: string; tracker?: string; match?: string };

type ScheduleFixedListProps = {
  fixed: readonly FixedEntry[];
  all: readonly Dispatch[];
  date: Date;
  onAction: (entry: FixedEntry, done?: Dispatch) => void;
};

export default function ScheduleFixedList({ fixed, all, date, onAction }: ScheduleFixedListProps) {
  return fixed.map((entry, index) => {
    const done = fixedDone(entry, all, date);
    // Every field of an entry is optional, so only its place can serve as key.
    return <ScheduleFixedLine key={index} {...{ entry, done }} onClick={() => onAction(entry, done)} />;
  });
}

function fixedDone({ tracker, match }: FixedEntry, all: readonly Dispatch[], date: Date) {
  // An empty pattern has to mean the day as well, which ?? would not give.
  const pattern = match || DateFormats.MatchDay;
  const period = periodKey(date, pattern);
  // The first match in the given order wins. Without the check for a handle, an entry that has no
  // tracker would be done by any dispatch of the period that has none either.
  return all.find(
    ({ trackerHandle, when }) =>
      trackerHandle && trackerHandle === tracker && periodKey(when, pattern) === period,
  );
}

type ScheduleFixedLineProps = { entry: FixedEntry; done?: Dispatch; onClick: () => void };

function ScheduleFixedLine({ entry, done, onClick }: ScheduleFixedLineProps) {
  // A done line can still be clicked when its tracker is not offered.
  const isOffered = useOffersEntry(entry.tracker);
  return (
    <button
      type="button"
      className="plain-button schedule-line"
      aria-pressed={Boolean(done)}
      disabled={!isOffered && !done}
      onClick={onClick}
    >
      <span className="schedule-line-text">
        <FaIcon icon={done ? "fal fa-check" : "fal fa-square"} className="fa-fw" />
        <ColorSwatch color={entry.color} />
        {entry.icon && <FaIcon icon={entry.icon} className="fa-fw" />}
        <span>{entry.title}</span>
      </span>
    </button>
  );
}
