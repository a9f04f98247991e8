import type { Dispatch, Member } from "../records";
import { readRange, shiftDay } from "./days";
import { mayRead } from "./dispatchQuery";
import type { Asker } from "./people";
import { fillPlaceholders, QueryText } from "./QueryText";
import { readTrackers } from "./trackers";
import { readClauses, readPeople } from "./userQuery";

type TrackerCount = { member: Member; trackerId: string; count: number; latest: Dispatch };

type Statistics = {
  start: string;
  end: string;
  operator: "all" | "exists" | "empty";
  users: { member: Member; count: number }[];
  results: TrackerCount[];
};

/** Counts the tracker entries of the chosen people. */
export function countEntries(queryText: string | null | undefined, asker: Asker): Statistics {
  const { org, today } = asker;
  const wanted = queryText?.trim() || "all users, all trackers";
  const text = new QueryText(fillPlaceholders(wanted, asker.member.person.id, today));
  const { who, isOpen } = readPeople(text, asker);
  if (!isOpen) text.fail();
  const countsPosts = text.isNext("no tracker");
  const trackers = readTrackers(text, org) ?? text.fail();
  const operator = text.takeOneOf("all", "exists", "empty") ?? "all";
  const range = readRange(text, today) ?? { first: shiftDay(today, -1, "year"), last: today };
  const clauses = readClauses(text);

  const maySee = mayRead(asker);
  const written = new Map<string, Dispatch[]>();
  for (const dispatch of org.dispatches.between(range.first, range.last)) {
    // Whatever stands in a swimlane is its author's.
    const ownerId = trackers.place === "swimlane" ? dispatch.authorId : dispatch.userId;
    if (!ownerId || (!dispatch.trackerId && !countsPosts) || !trackers.test(dispatch) || !maySee(dispatch)) {
      continue;
    }
    const own = written.get(ownerId);
    if (own) own.push(dispatch);
    else written.set(ownerId, [dispatch]);
  }

  const users: Statistics["users"] = [];
  const results: TrackerCount[] = [];
  for (const member of org.members.values()) {
    const own = written.get(member.person.id) ?? [];
    const isChosen =
      (clauses.status === "any" || member.status === clauses.status) &&
      (operator === "all" || (operator === "exists") === own.length > 0) &&
      who(member) &&
      clauses.tests.every((test) => test(member));
    if (!isChosen) continue;
    const counts = new Map<string, TrackerCount>();
    for (const latest of own) {
      const { trackerId } = latest;
      if (!trackerId) continue;
      const count = (counts.get(trackerId)?.count ?? 0) + 1;
      counts.set(trackerId, { member, trackerId, count, latest });
    }
    users.push({ member, count: own.length });
    results.push(...counts.values());
  }
  const { key, isDescending } = clauses.sort ?? { key: "name", isDescending: false };
  const place = ({ member: { person } }: { member: Member }) =>
    (key === "first" || key === "last" ? person[key] : person.name).toLowerCase();
  users.sort((one, other) => (place(one) < place(other) ? -1 : 1));
  if (isDescending) users.reverse();
  const days = org.dispatches.between(range.first, range.last);
  return {
    start: range.first ?? days[0]?.when ?? today,
    end: range.last ?? days.at(-1)?.when ?? today,
    operator,
    users: users.slice(0, clauses.limit),
    results,
  };
}
