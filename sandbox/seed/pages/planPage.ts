import { half, page, type TrackerIds } from "./pageParts";

const activity = (attribute: string, title: string, icon: string, color: string) => ({
  attribute,
  title,
  icon: `far fa-${icon}`,
  color,
});

/** What a member plans for the day, and what became of it. */
export function planPage(trackers: TrackerIds) {
  const written = trackers.get("activity");
  const schedule = [
    activity("walk", "Walk", "walking", "#2a9d8f"),
    activity("cook", "Cook", "utensils", "#e76f51"),
    activity("read", "Read", "book-open", "#33658a"),
  ].map((entry) => ({ ...entry, tracker: written }));
  return page(
    "My plan",
    [
      [
        {
          tile: "schedule",
          title: "Today",
          display: half,
          connect: { source: "day" },
          filter: { tracker: "plan" },
          completions: { tracker: "activity" },
          schedule,
          action: { merge: { $range: ["scheduled", "actual"] } },
          addSchedule: { tracker: trackers.get("plan") },
          fixed: [{ title: "Weigh in", icon: "far fa-weight", color: "#f6ae2d", tracker: "weight" }],
        },
      ],
    ],
    [{ id: "day", query: "given user [$context], all trackers, all security from $date as day" }],
  );
}
