import type { Dispatch, Member } from "../records";
import { readRange, shiftDay } from "./days";
import { mayRead } from "./dispatchQuery";
import { type Asker, findRecords } from "./people";
import { fillPlaceholders, QueryText } from "./QueryText";
import { readClauses, readPeople } from "./userQuery";

type TrackerCount = { member: Member; trackerId: string; count: number; latest: Dispatch };

export type Statistics = {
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
  const { who } = readPeople(text, asker);
  text.symbol(",");
  let trackerIds: Set<string> | undefined;
  if (text.take("given tracker")) trackerIds = findRecords(org.records.trackers, text.list());
  else if (text.take("except tracker")) {
    const left = findRecords(org.records.trackers, text.list());
    trackerIds = new Set(org.records.trackers.map(({ id }) => id).filter((id) => !left.has(id)));
  } else if (!text.take("all tracker")) text.fail();
  const operator = text.takeOneOf("all", "exists", "empty") ?? "all";
  const range = readRange(text, today) ?? { first: shiftDay(today, -1, "year"), last: today };
  const clauses = readClauses(text);

  const maySee = mayRead(asker);
  const users: Statistics["users"] = [];
  const results: TrackerCount[] = [];
  for (const member of org.members.values()) {
    const isChosen =
      (clauses.status === "any" || member.status === clauses.status) &&
      who(member) &&
      clauses.tests.every((test) => test(member));
    if (!isChosen) continue;
    const counts = new Map<string, TrackerCount>();
    let total = 0;
    for (const dispatch of org.dispatches.between(range.first, range.last, member.person.id)) {
      const { trackerId } = dispatch;
      if (!trackerId || (trackerIds && !trackerIds.has(trackerId)) || !maySee(dispatch)) continue;
      total += 1;
      const count = (counts.get(trackerId)?.count ?? 0) + 1;
      counts.set(trackerId, { member, trackerId, count, latest: dispatch });
    }
    if ((operator === "exists" && total === 0) || (operator === "empty" && total > 0)) continue;
    users.push({ member, count: total });
    results.push(...counts.values());
  }
  const days = org.dispatches.between(range.first, range.last);
  return {
    start: range.first ?? days[0]?.when ?? today,
    end: range.last ?? days.at(-1)?.when ?? today,
    operator,
    users: users.slice(0, clauses.limit),
    results,
  };
}
