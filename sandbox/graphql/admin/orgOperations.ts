/** The organisation itself, those below it, and how much goes on there. */
import { checkJson } from "../../checkJson";
import { Refusal } from "../../Refusal";
import type { Org } from "../../records";
import { newOrg } from "../../seed/newOrg";
import { joinOrg } from "../../seed/newPerson";
import type { Caller } from "../Caller";
import { givenOnly, type Operations } from "../endpoint";

/**
 * Milliseconds in a day.
 */
const day = 86_400_000;

/**
 * The org argument is dropped by the operations below, which work on the caller's org instead.
 */
type OrgChanges = Partial<Omit<Org, "id" | "members" | "records">> & { org: string };

function orgStats({ members }: Org) {
  const all = [...members.values()];
  const active = all.filter(({ status }) => status === "active");
  // The windows contain each other: a sign-in three days ago counts for day7 and all longer ones,
  // but not for day1. Whoever never signed in gets the date of 1970 and falls outside them all.
  const within = (days: number) =>
    active.filter(({ person }) => Date.now() - Date.parse(person.lastSignInAt ?? "1970-01-01") < days * day)
      .length;
  return {
    usersActive: active.length,
    usersRetired: all.length - active.length,
    usersDeleted: 0,
    usersTotal: all.length,
    day1: within(1),
    day7: within(7),
    day30: within(30),
    day90: within(90),
    day365: within(365),
  };
}

/**
 * Lists each child directly before its own descendants. The recursion ends only because no org is
 * below itself, a rule that checkParent keeps when an org moves.
 */
function orgsBelow({ platform }: Caller, parentId: string): Org[] {
  return platform.orgs
    .filter((child) => child.parentId === parentId)
    .flatMap((child) => [child, ...orgsBelow({ platform } as Caller, child.id)]);
}

/** An organisation moves only below one of which the admin is an admin, too, and never below itself. */
function checkParent(caller: Caller, parentId: string): void {
  const parent = caller.platform.orgs.find(({ id }) => id === parentId);
  // An unknown parent gives undefined here and is refused like one where the caller is no admin.
  const isOwn = parent?.members.get(caller.person.id)?.role === "admin";
  // If A has the child B, A can't move below B: orgsBelow would then go round between the two
  // without end.
  const isBelow = [caller.org, ...orgsBelow(caller, caller.org.id)].some(({ id }) => id === parentId);
  if (!isOwn || isBelow) throw new Refusal("This can't be the parent");
}

export const orgOperations: Operations = {
  org: (_: unknown, { org }) => ({ ...org, brandStatus: "active" }),
  orgChildren: (_: unknown, caller) => orgsBelow(caller, caller.org.id),
  orgStats: (_: unknown, { org }) => orgStats(org),

  updateOrg({ org: _, ...changes }: OrgChanges, caller) {
    const { org } = caller;
    const { parentId, options } = changes;
    // An unchanged parentId passes without the check, so clients may send the whole org back even
    // if the admin has no role in the parent.
    if (parentId && parentId !== org.parentId) checkParent(caller, parentId);
    checkJson(options, "The options are not JSON");
    // Stays behind both checks, so a refusal leaves the org untouched.
    Object.assign(org, givenOnly(changes));
    return { id: org.id, result: true };
  },

  /** Whoever makes an organisation is its first admin. */
  createChildOrg({ org: _, ...details }: OrgChanges & { name: string }, { org, person, platform }) {
    if (!details.name.trim()) return { result: false, error: "The organisation needs a name" };
    // The details are spread last, so a brand among them replaces the one taken over from the
    // parent.
    const child = newOrg({ brand: org.brand, parentId: org.id, ...details });
    joinOrg(child, person);
    // The membership read here exists only once joinOrg has run.
    child.members.get(person.id)!.role = "admin";
    // Clients open the last organisation of the list first; that stays the one they know.
    platform.orgs.unshift(child);
    return { id: child.id, result: true };
  },
};
