import { selectLayouts } from "../../queries/recordQueries";
import type { OrgRecord } from "../../records";
import { granted } from "../../rights";
import type { Caller } from "../Caller";

type Arguments = { droplet?: string; id?: string };

/** People whose menu leads to the light user administration may add others, and need the groups for that. */
function administersPeople({ org, member }: Caller): boolean {
  const menus = granted(org, member, "layout", selectLayouts("menu", org.records.layouts));
  return menus.some(({ status, document }) => status === "active" && document?.includes('"user-admin"'));
}

/** Whoever looks after a program sees how the org's programs go. */
const runsPrograms = ({ org, person }: Caller): boolean =>
  org.enrolments.some(({ userId, role }) => userId === person.id && role === "trainer");

/** The rows of a droplet are for the groups that it was given. */
function usesDroplet({ org, member }: Caller, { droplet, id }: Arguments): boolean {
  const entry: OrgRecord | undefined = org.records.dropletEntries.find((record) => record.id === id);
  const wanted = droplet ?? entry?.dataDropletId;
  return granted(org, member, "droplets", org.records.droplets).some((record) => record.id === wanted);
}

const openToOthers: Record<string, (caller: Caller, args: Arguments) => boolean> = {
  createUser: administersPeople,
  groups: administersPeople,
  programs: runsPrograms,
  programKinds: runsPrograms,
  programCohorts: runsPrograms,
  dropletEntries: usesDroplet,
  addDataDropletEntry: usesDroplet,
  updateDataDropletEntry: usesDroplet,
  deleteDataDropletEntry: usesDroplet,
};

/** What somebody may ask of the administration: admins all of it, others the few things that they were given. */
export function mayAsk(caller: Caller, field: string, args: Arguments): boolean {
  return caller.isAdmin || (openToOthers[field]?.(caller, args) ?? false);
}
