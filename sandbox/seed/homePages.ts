/** Pages as a coaching organisation builds them: a member's home, the coaches' dashboard, the team's week. */
import { shiftDay } from "../queries/days";
import type { OrgStory, TrackerFigure } from "./stories/OrgStory";

type Column = Record<string, unknown>;

/** Half the width on the web; on the phone one below the other. */
const half = { span: 12, dSpan: 6 };

const page = (title: string, rows: Column[][], dataSources: Column[]) => ({
  page: { title },
  rows: rows.map((cols) => ({ cols })),
  dataSources,
});

const series = (source: string, trackers: Map<string, string>, figure: TrackerFigure) => ({
  source,
  title: figure.title,
  filter: trackers.get(figure.tracker),
  pick: figure.pick,
  apply: figure.apply ?? "sum(ls)",
  format: figure.format ?? "0,0",
});

export function memberHome(story: OrgStory, trackers: Map<string, string>, links: { coaching: string }) {
  const { programs, home } = story;
  const today = new Date().toISOString().slice(0, 10);
  return page(
    "My page",
    [
      [
        {
          tile: "progress",
          progress: {
            start: shiftDay(today, -30, "day"),
            length: programs.main.duration,
            min: -21,
            max: 14,
            title: programs.main.name,
            background: programs.main.color,
            color: "white",
            image: home.image,
            match: {
              pre: "It begins in $day days.",
              active: programs.main.description,
              post: "You made it. Look back for a moment, and be proud.",
            },
          },
        },
      ],
      [
        {
          tile: "statistics",
          condition: "user group includes [coaches]",
          title: "Who needs a word?",
          options: {
            links: {
              icon: "far fa-arrow-right",
              variant: "flat",
              entry: { title: "Open the coaches' page", target: "page", options: { layout: links.coaching } },
            },
          },
          ...whoNeedsAWord(story),
        },
      ],
      [
        {
          tile: "dashboard",
          connect: home.today.map(({ goal, zero, singular, plural, color, image, ...card }) => ({
            ...series("mine", trackers, card),
            state: `result >= ${goal}`,
            options: {
              background: color,
              image,
              instruction: card.instruction,
              complete: card.complete,
              zero,
              singular,
              plural,
              dispatch: { tracker: trackers.get(card.tracker) },
            },
          })),
          dashboard: { timeSeries: "YYYY-MM-DD;day;P1D", takeLast: 1 },
        },
      ],
      home.charts.map((chart) => ({
        tile: chart.hasGaps ? "chartSparse" : "chart",
        title: chart.heading,
        display: half,
        connect: [series("mine", trackers, chart)],
        chart: { timeSeries: "YYYY-MM-DD;D MMM;P1D", settings: chart.settings },
      })),
      [
        {
          tile: "table",
          title: "Your week",
          display: { span: 12, dSpan: 8 },
          connect: home.week.map((figure) => ({ ...series("mine", trackers, figure), empty: "·" })),
          table: {
            timeSeries: "YYYY-MM-DD;dd D;P1D",
            takeLast: 7,
            width: 120,
            conditionalBackground: { [home.shades[0]]: "n > 0" },
          },
        },
        {
          tile: "attributes",
          title: "About you",
          display: { span: 12, dSpan: 4, textSize: "110%" },
          query: "given user [$context]",
          attributes: [{ source: "about.motto" }, { source: "about.sport" }, { source: "about.town" }],
        },
      ],
    ],
    [
      {
        id: "mine",
        query: "given user [$context], all trackers, all security from $date to -27 days",
      },
    ],
  );
}

export function coachesPage(story: OrgStory, trackers: Map<string, string>) {
  const { home } = story;
  const [first] = home.charts;
  return page(
    "Coaching",
    [
      [
        {
          tile: "statistics",
          title: "Who needs a word?",
          display: { span: 12, dSpan: 7 },
          ...whoNeedsAWord(story),
        },
        {
          tile: "roster",
          title: "Everybody",
          display: { span: 12, dSpan: 5, height: 440 },
          query: [
            { title: "Members", query: "given groups [members] sort by first" },
            { title: "Founding members", query: "given groups [vip] sort by first" },
            { title: "Coaches", query: "given groups [coaches] sort by first" },
          ],
        },
      ],
      [
        {
          tile: "table",
          title: `${first.heading}, week by week`,
          connect: [
            {
              ...series("weeks", trackers, first),
              title: "Since six weeks ago",
              empty: "–",
              hTotal: ["sum(ls)", "Together", "0,0"],
              vTotal: ["mean(ls)", "On average", "0"],
            },
          ],
          table: {
            timeSeries: "GGGG-WW;week;P1W;isoWeek",
            groupBy: "$user",
            conditionalBackground: heat(home.shades, [60, 120, 200]),
            export: `all users, given trackers [${first.tracker}] from today to -42 days`,
          },
        },
      ],
      [
        {
          tile: "grid",
          title: "Side by side",
          grid: {
            users: "given groups [members] sort by first limit 12",
            dispatches: "given groups [members], all trackers, all security from today to -7 days",
            fields: [
              {
                render: "attributes",
                width: 180,
                attributes: [{ source: "about.motto" }, { source: "$user.mobile", title: "Call" }],
              },
              { render: "metrics", width: 220, trackers: ["mood"], show: { note: ["In their own words"] } },
              {
                render: "dispatch",
                width: 260,
                title: "Today",
                trackers: ["mood"],
                match: "YYYY-MM-DD",
                createTracker: trackers.get("coachNote"),
              },
            ],
          },
        },
      ],
    ],
    [{ id: "weeks", query: `all users, given trackers [${first.tracker}] from $date to -42 days` }],
  );
}

export function teamWeek(story: OrgStory) {
  const entries = { source: "team", apply: "size(ls)", format: "0,0" };
  return page(
    "The team's week",
    [
      [
        {
          tile: "chart",
          title: "Entries per day",
          connect: [{ ...entries, title: "Entries" }],
          chart: { timeSeries: "YYYY-MM-DD;D MMM;P1D", settings: { "yAxis[0].min": 0 } },
        },
      ],
      [
        {
          tile: "table",
          title: "What we write down",
          display: { span: 12, dSpan: 7 },
          connect: [
            {
              ...entries,
              title: "Entries",
              hTotal: ["sum(ls)", "Week", "0,0"],
              vTotal: ["sum(ls)", "Together"],
            },
          ],
          table: {
            timeSeries: "YYYY-MM-DD;dd D;P1D",
            takeLast: 7,
            groupBy: "$tracker",
            conditionalBackground: heat(story.home.shades, [1, 4, 8]),
          },
        },
        {
          tile: "table",
          title: "Who writes most",
          display: { span: 12, dSpan: 5 },
          connect: [{ ...entries, title: "Four weeks" }],
          table: { single: true, groupBy: "$user" },
        },
      ],
    ],
    [{ id: "team", query: "all users, all trackers from $date to -27 days" }],
  );
}

/** The darker, the more. */
function heat(shades: readonly string[], steps: readonly number[]) {
  return Object.fromEntries(shades.map((shade, index) => [shade, `n >= ${steps[index]}`]));
}

function whoNeedsAWord({ figures }: OrgStory) {
  return {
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
  };
}
