/*
 * Builds a page with one scheduling tile, which fills in the tracker, the topic and the coach as
 * participant.
 */
import { page } from "./pageParts";

/** Half an hour with the coach, by video. */
export function bookingPage(trackers: Map<string, string>, coach: string) {
  // Undefined if the map lacks this handle; the page is still built.
  const call = trackers.get("call");
  return page("Book a call", [
    [
      {
        tile: "scheduleResource",
        opts: {
          query: `given user [$context], given trackers [call]`,
          dispatch: {
            trackerId: call,
            values: { topic: "Progress" },
            participants: [{ id: coach, role: "participant" }],
          },
        },
      },
    ],
  ]);
}
