import { dayHere, shiftDay } from "../../queries/days";
import type { OrgStory } from "../stories/OrgStory";
import {
  type Column,
  half,
  narrow,
  page,
  series,
  type TrackerIds,
  todayCards,
  whoNeedsAWord,
  wide,
} from "./pageParts";

const forCoaches = { condition: "user group includes [coaches]" };
const forMembers = { condition: "user group excludes [coaches]" };

/** A whole one fits in, with who takes part. */
const nextCalls = (whose: string) => ({
  tile: "dispatch",
  component: "agenda",
  title: "Your next calls",
  display: { ...half, height: "300px" },
  query: `${whose} [$context], given trackers [call], all security from today to +30 days`,
});

/** Where the program stands, what to do today, and how the last weeks went. */
export function memberHome(
  story: OrgStory,
  trackers: TrackerIds,
  links: { coaching: string; notebook: string },
) {
  const { programs, home } = story;
  const today = dayHere();
  return page(
    "My page",
    [
      [
        {
          ...forMembers,
          tile: "progress",
          progress: {
            start: shiftDay(today, -9, "day"),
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
          ...whoNeedsAWord(story),
          ...forCoaches,
          options: {
            links: {
              icon: "far fa-arrow-right",
              variant: "flat",
              entry: { title: "Open the coaches' page", target: "page", options: { layout: links.coaching } },
            },
          },
        },
      ],
      [{ ...todayCards("mine", story, trackers), ...forMembers }],
      home.charts.map((chart) => ({
        ...forMembers,
        tile: chart.hasGaps ? "chartSparse" : "chart",
        title: chart.heading,
        display: half,
        connect: [series("mine", trackers, chart)],
        chart: { timeSeries: "YYYY-MM-DD;D MMM;P1D", settings: chart.settings },
      })),
      [
        {
          ...forMembers,
          tile: "table",
          title: "Your week",
          display: wide,
          connect: home.week.map((figure) => ({ ...series("mine", trackers, figure), empty: "·" })),
          table: {
            timeSeries: "YYYY-MM-DD;dd D;P1D",
            takeLast: 7,
            width: 120,
            conditionalBackground: { [home.shades[0]]: "n > 0" },
          },
        },
        {
          ...forMembers,
          tile: "attributes",
          title: "About you",
          display: { ...narrow, textSize: "110%" },
          query: "given user [$context]",
          attributes: [{ source: "about.motto" }, { source: "about.sport" }, { source: "about.town" }],
        },
      ],
      [
        { ...nextCalls("given user"), ...forMembers },
        // Theirs are those of their members.
        { ...nextCalls("all users, given events participant"), ...forCoaches },
        {
          tile: "wiki",
          title: story.pages[0]!.name,
          display: half,
          wiki: {
            show: "always",
            contentId: links.notebook,
            contentTitle: story.pages[0]!.name,
            description: "Two minutes to read, from the notebook.",
            icon: "far fa-book-open",
          },
        },
      ],
    ],
    [{ id: "mine", query: "given user [$context], all trackers, all security from $date to -27 days" }],
  );
}

/** "Your week" for the coach who looks at it. */
const toldOf = (title: unknown) =>
  typeof title === "string"
    ? title.replace("Your", "Their").replace("About you", "About them").replace("you", "they")
    : undefined;

/** The same of somebody else, for their coach. */
export function personHome(...args: Parameters<typeof memberHome>) {
  const home = memberHome(...args);
  // What is to be done today is asked of the member alone.
  const isAbout = ({ condition, tile }: Column) => condition !== forCoaches.condition && tile !== "dashboard";
  const rows = home.rows.map(({ cols }) => ({
    cols: cols.filter(isAbout).map((cell) => ({ ...cell, condition: undefined, title: toldOf(cell.title) })),
  }));
  return { ...home, rows };
}

/** One day of one's own, for the row of day cards. */
export function memberDay(story: OrgStory, trackers: TrackerIds) {
  return page(
    "Diary",
    [
      [todayCards("day", story, trackers)],
      [
        {
          tile: "dispatch",
          title: "Written down",
          display: { height: "320px" },
          query: "given user [$context], all trackers, all security from $date as day",
          component: "simple",
        },
      ],
    ],
    [{ id: "day", query: "given user [$context], all trackers, all security from $date as day" }],
  );
}
