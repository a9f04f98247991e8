import type { Org, OrgRecord } from "../../records";
import type { Add } from "../newRecord";

/** What can be booked, and when. */
export function seedBookings({ records }: Org, add: Add): void {
  const { id: resourceId } = add("resources", "coaching", "A talk with a coach", {
    description: "Half an hour, by video",
    query: "given groups [coaches]",
    tracker: records.trackers.find(({ handle }) => handle === "call")?.id,
    algorithm: "roundrobin",
  });
  const open = (handle: string, name: string, timeExpression: string, fields: Partial<OrgRecord>) =>
    add("resourceAvailability", handle, name, {
      resourceId,
      timeExpression,
      timezone: "Europe/Berlin",
      ...fields,
    });
  open("weekdays", "Coaching hours", "1:9:00-5:17:00", { description: "While the house is open" });
  open("evening", "Late Thursday", "4:17:00-4:20:00", { description: "For everybody who works" });
  open("sundays", "Sundays in spring", "0:10:00-0:12:00", { status: "retired" });

  add("resources", "room", "The quiet room", { algorithm: "manual", description: "Six chairs, no screen" });
}
