import type { TrackerIds } from "./pageParts";

/** A form in two steps: what somebody wishes for, which the second step saves as their goals. */
export const firstVisit = (trackers: TrackerIds) => ({
  page: { title: "First visit" },
  pages: [
    {
      rows: [
        { cols: [{ tile: "text", body: "What would you like to change first?" }] },
        { cols: [{ tile: "field", title: "Your wish", form: { property: "headline" } }] },
      ],
    },
    {
      rows: [
        { cols: [{ tile: "text", body: "Thank you! Your coach reads it before you meet." }] },
        {
          cols: [
            {
              tile: "compute",
              save: { tracker: trackers.get("goals") },
              options: { visual: true, button: "Done" },
            },
          ],
        },
      ],
    },
  ],
});
