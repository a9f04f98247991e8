/** What the demo's pages have in common. */
import type { OrgStory, TrackerFigure } from "../stories/OrgStory";

export type Column = Record<string, unknown>;
export type TrackerIds = Map<string, string>;

/** Side by side on the web, one below the other on the phone. */
export const wide = { span: 12, dSpan: 8 };
export const half = { span: 12, dSpan: 6 };
export const narrow = { span: 12, dSpan: 4 };

export const page = (title: string, rows: Column[][], dataSources: Column[] = []) => ({
  page: { title },
  rows: rows.map((cols) => ({ cols })),
  dataSources,
});

/** A series of numbers out of the entries of one tracker. */
export const series = (source: string, trackers: TrackerIds, figure: TrackerFigure) => ({
  source,
  title: figure.title,
  filter: trackers.get(figure.tracker),
  pick: figure.pick,
  apply: figure.apply ?? "sum(ls)",
  format: figure.format ?? "0,0",
});

/** The darker, the more. */
export function heat(shades: readonly string[], steps: readonly number[]) {
  return Object.fromEntries(shades.map((shade, index) => [shade, `n >= ${steps[index]}`]));
}

/** A card for each thing to do on the page's day. */
export const todayCards = (source: string, { home }: OrgStory, trackers: TrackerIds): Column => ({
  tile: "dashboard",
  connect: home.today.map(
    ({ goal, instruction, complete, zero, singular, plural, color, image, ...figure }) => ({
      ...series(source, trackers, figure),
      state: `result >= ${goal}`,
      options: {
        background: color,
        image,
        instruction,
        complete,
        zero,
        singular,
        plural,
        dispatch: { tracker: trackers.get(figure.tracker) },
      },
    }),
  ),
  dashboard: { timeSeries: "YYYY-MM-DD;day;P1D", takeLast: 1 },
});

/** Members with what they have entered lately; whoever has been silent stands out. */
export const whoNeedsAWord = ({ figures }: OrgStory): Column => ({
  tile: "statistics",
  title: "Who needs a word?",
  query: "given groups [members], all trackers from -14 to +0 days limit 8",
  stats: figures.map(({ icon, title, handles }) => ({
    icon,
    title,
    handles,
    formatBackground: [
      { range: "days > 4", color: "#fdf0d5" },
      { range: "days > 8 or days == -1", color: "#f7d9d3" },
    ],
    actions: [
      {
        title: "Write a note about them",
        icon: "far fa-notes-medical",
        options: { tracker: "coachNote", user: "$context" },
      },
    ],
  })),
});
