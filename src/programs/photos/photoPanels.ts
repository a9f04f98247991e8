import type { ProgramDates } from "../../core/programs/programDays";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { say } from "../../locales/say";

export type PhotoPanel = {
  title: string;
  dispatch?: Dispatch;
  /** Day and tracker of a photo that can still be added. */
  date?: string;
  tracker?: string;
};

const isoWeek = "GGGG-WW";

/** The first photo, the latest, and one for each week of the program. The dispatches come by date. */
export function photoPanels(
  { startDate, duration }: ProgramDates,
  dispatches: readonly Dispatch[],
  tracker?: string,
  startTracker?: string,
): PhotoPanel[] {
  const start = dayjs(startDate);
  const weeks = duration ? Math.max(Math.ceil((duration + 1) / 7 - 1), 0) : 0;
  const weekly = dispatches.filter(({ trackerHandle }) => !startTracker || trackerHandle !== startTracker);
  // Of several in a week, the last one.
  const byWeek = new Map(weekly.map((dispatch) => [dayjs(dispatch.when).format(isoWeek), dispatch]));
  return [
    startTracker
      ? {
          title: say("photos.start", "Start"),
          dispatch: dispatches.find(({ trackerHandle }) => trackerHandle === startTracker),
          date: startDate ?? undefined,
          tracker: startTracker,
        }
      : { title: say("photos.start", "Start"), dispatch: dispatches[0] },
    { title: say("photos.latest", "Latest"), dispatch: dispatches.at(-1) },
    ...Array.from({ length: weeks }, (_, index) => {
      const day = start.add(index, "week");
      const lastDay = day.endOf("week");
      const week = day.format(isoWeek);
      return {
        title: say("programs.week-number", "Week {week}", { week: index + 1 }),
        dispatch: byWeek.get(week),
        // A photo of a day outside the ISO week would be found in the next panel.
        date: machineFormat(lastDay.format(isoWeek) === week ? lastDay : day.endOf("isoWeek")),
        tracker,
      };
    }),
  ];
}
