import type { OrgStory } from "../stories/OrgStory";
import { heat, page } from "./pageParts";

/** What the people of the query have written down. */
export function teamWeek({ home }: OrgStory, title: string, people: string) {
  const entries = { source: "team", apply: "size(ls)", format: "0,0" };
  return page(
    title,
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
            conditionalBackground: heat(home.shades, [1, 4, 8]),
          },
        },
        {
          tile: "table",
          title: "Entries by person",
          display: { span: 12, dSpan: 5 },
          connect: [{ ...entries, title: "Four weeks" }],
          table: { single: true, groupBy: "$user" },
        },
      ],
    ],
    [{ id: "team", query: `${people}, all trackers from $date to -27 days` }],
  );
}
