/*
 * Builds two page descriptions from a story and the tracker ids: a coaching overview and one
 * member's day. Nothing is fetched here; tiles carry queries as text. The story decides which
 * chart, shades and daily tasks appear, and handles are turned into ids where a tile must name a
 * tracker to create.
 */
import type { OrgStory } from "../stories/OrgStory";
import { heat, page, series, type TrackerIds, whoNeedsAWord } from "./pageParts";

/** Whom to write to today, and how everybody has been getting on. */
export function coachesPage(story: OrgStory, trackers: TrackerIds) {
  const { home } = story;
  // The first chart alone supplies the table's heading, its series and the tracker in both
  // six-week queries, so the story needs at least one.
  const [first] = home.charts;
  // The name "weeks" given to series is also the id of the query in the last argument; rename both
  // together. That query and the export each reach back 42 days, the six weeks of the title. The
  // grid stays smaller, with 12 members and 7 days.
  return page(
    "Coaching",
    [
      [
        { ...whoNeedsAWord(story), display: { span: 12, dSpan: 7 } },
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
                trackers: ["mood", "coachNote"],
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

/** What somebody did on one day, small enough for the cell of a week. */
export function boardDayPage({ home }: OrgStory, trackers: TrackerIds) {
  // One task for each entry in the story's list for today. The filter takes the tracker's handle,
  // while the tracker to open is given by id, which is undefined if the map lacks the handle.
  return page("A day on the board", [
    [
      {
        tile: "tasks",
        connect: { source: "$store" },
        tasks: home.today.map(({ title, tracker }) => ({
          title,
          mode: "singleton",
          filter: { match: "YYYY-MM-DD", tracker },
          tracker: trackers.get(tracker),
          action: "open",
        })),
      },
    ],
  ]);
}
