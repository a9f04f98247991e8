import type { Org } from "../../records";
import { type Add, newRecord } from "../newRecord";
import type { OrgStory } from "../stories/OrgStory";
import { seedAccess } from "./access";
import { seedAutomation } from "./automation";
import { seedBookings } from "./bookings";
import { seedDroplets } from "./droplets";
import { seedReminders } from "./reminders";
import { seedRevisions } from "./revisions";

/** What only admins see. */
export function seedAdministration(org: Org, story: OrgStory): void {
  const add: Add = (kind, handle, name, fields) => {
    const record = newRecord(`${org.id}/${kind}`, handle, name, fields);
    org.records[kind].push(record);
    return record;
  };
  seedAutomation(org, add);
  seedBookings(org, add);
  seedDroplets(story, add);
  seedAccess(org, add);
  seedReminders(org, add);
  seedRevisions(org, add);
}
