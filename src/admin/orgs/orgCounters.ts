import { OrgService } from "../../core/entities/OrgService";
import type { Counters } from "../frame/AdminViewOptions";

/** How many people an org has, and how many of them were there lately. */
export const orgCounters = [
  ["Users active", "usersActive"],
  [".. retired", "usersRetired"],
  [".. deleted", "usersDeleted"],
  [".. total", "usersTotal"],
  ["Logged in within 1 day", "day1"],
  [".. 7 days", "day7"],
  [".. 30 days", "day30"],
  [".. 90 days", "day90"],
  [".. 365 days", "day365"],
] as const;

export async function loadOrgCounters(orgId: string): Promise<Counters> {
  const { data } = await OrgService.Instance.getStats(orgId);
  if (!data.orgStats) throw new Error("No counters in the answer");
  return data.orgStats;
}
