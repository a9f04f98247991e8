/*
 * Turns the text of a user query into members or into program entries. Apart from a query for a
 * single id, both selectors fill in the placeholders, read the people named at the start, read the
 * clauses behind them until the text ends, and then filter, sort and cut the rows. The readers
 * share one QueryText, each going on where the last one stopped, so the order of the calls is part
 * of the grammar. The program runs that the text names travel along with the test of people, since
 * they decide which entries count.
 */
import type { Enrolment, Member } from "../records";
import { type DayRange, readRange } from "./days";
import type { Ordered } from "./pages";
import { type Asker, findRuns, type MemberOwner, memberOwners, peopleOf, peopleTiedTo, ties } from "./people";
import { fillPlaceholders, QueryText, readIdQuery } from "./QueryText";
import { readTests, readTextTest, type Test } from "./tests";

const states = [
  "active",
  "completed",
  "graduated",
  "withdrawn",
  "incomplete",
  "refunded",
  "dropped",
] as const;

/** Some people, and the program runs through which the text named them. */
type Who = { test: (personId: string) => boolean; runs?: Set<string> };

type PeopleChoice = {
  who: Test<Member>;
  /** Set when the text names programs: only entries in these count. */
  runs: Set<string> | undefined;
  /** A comma stands behind them: something else is to come. */
  isOpen: boolean;
};

/** Of entries, "except" leaves away those in the named programs; of people, whoever has such an entry. */
type Subject = "people" | "entries";

function readWho(text: QueryText, asker: Asker, subject: Subject): Who | undefined {
  const { org, member } = asker;
  const me = member.person.id;
  if (text.take("all user")) return { test: () => true };
  if (text.take("all admin")) return { test: (id) => org.members.get(id)?.role === "admin" };
  if (text.take("current user")) return { test: (id) => id === me };

  // These words begin like the choices below but name trackers, so they must be left unread before
  // "given" or "except" is taken.
  if (text.isNext("given tracker", "except tracker")) return undefined;
  const choice = text.takeOneOf("given", "except");
  if (choice) {
    const owner: MemberOwner = text.takeOneOf(...memberOwners) ?? text.fail();
    const items = text.list();
    const people = peopleOf(asker, owner, items);
    // For entries, the exclusion goes into the runs and not into the people. With programs A, B
    // and C, "except" B gives the runs A and C, so somebody enrolled in A and B keeps the entry in
    // A. For people, the next case drops that person altogether.
    if (choice === "except" && subject === "entries" && (owner === "program" || owner === "kind")) {
      const left = findRuns(org, owner, items);
      return {
        test: () => true,
        runs: new Set(org.records.programs.map(({ id }) => id).filter((id) => !left.has(id))),
      };
    }
    if (choice === "except") return { test: (id) => !people.has(id) };
    const namesRuns = owner === "program" || owner === "cohort" || owner === "kind" || owner === "active";
    return { test: (id) => people.has(id), ...(namesRuns && { runs: findRuns(org, owner, items) }) };
  }
  const id = text.match(/\s*id\s*:\s*([0-9a-f-]{36})/iy)?.[1];
  if (id) return { test: (personId) => personId === id };

  for (const tie of ties) {
    if (!text.take(`${tie} as`)) continue;
    const personId = text.take("current") ? me : (text.match(/\s*([0-9a-f-]{36})/iy)?.[1] ?? text.fail());
    const people = peopleTiedTo(asker, tie, personId);
    return { test: (other) => people.has(other) };
  }
  return undefined;
}

/** People whose program starts or ends within a range, in one of the states when some are given. */
function readProgramDates(text: QueryText, asker: Asker): Who | undefined {
  const edge = text.takeOneOf("program starting", "program ending");
  if (!edge) return undefined;
  const range = readRange(text, asker.today) ?? text.fail();
  const wanted = new Set<string>();
  if (text.take("with")) {
    const listed = text.optionalList();
    for (const state of listed ?? []) wanted.add(state);
    if (!listed) {
      // A comma is taken only when another state follows it. In "with active, completed, given
      // ..." the first comma continues the states, and the second stays for readPeople, where it
      // means or.
      do wanted.add(text.takeOneOf(...states) ?? text.fail());
      while (text.match(new RegExp(`\\s*,(?=\\s*(?:${states.join("|")})\\b)`, "iy")));
    }
  }
  const runs = new Set(
    asker.org.records.programs
      .filter((run) => {
        const start = String(run.startDate);
        // The first day is itself a day of the run, hence the minus one: a run of 5 days that
        // starts on the 1st ends on the 5th.
        const days = edge.endsWith("starting") ? 0 : Number(run.duration) - 1;
        const day = new Date(Date.parse(start) + days * 86_400_000).toISOString().slice(0, 10);
        return isWithin(day, range);
      })
      .map(({ id }) => id),
  );
  const people = new Set(
    asker.org.enrolments
      .filter(({ programId, state }) => runs.has(programId) && (wanted.size === 0 || wanted.has(state)))
      .map(({ userId }) => userId),
  );
  return { test: (id) => people.has(id), runs };
}

function isWithin(day: string, { first, last }: DayRange): boolean {
  // Days in ISO form compare correctly as plain text. A bound that is not set leaves its side
  // open, and both bounds belong to the range.
  return (!first || day >= first) && (!last || day <= last);
}

/** Reads the people of a text: "," means or, "^" means and. Stops at what names no people. */
export function readPeople(text: QueryText, asker: Asker, subject: Subject = "people"): PeopleChoice {
  // The outer list holds the alternatives, each inner one what must hold together: "a, b ^ c"
  // becomes [[a], [b, c]].
  const choices: Who[][] = [];
  const read = () => readProgramDates(text, asker) ?? readWho(text, asker, subject);
  let isOpen = false;
  for (let who = read(); who; who = read()) {
    if (text.symbol("^")) {
      const joined = [who];
      do joined.push(read() ?? text.fail());
      while (text.symbol("^"));
      choices.push(joined);
    } else choices.push([who]);
    // After a last comma the next read finds no people and ends the loop while this stays true, so
    // the caller can read on or refuse.
    isOpen = text.symbol(",");
    if (!isOpen) break;
  }
  if (choices.length === 0) text.fail();
  // Runs are merged whether "," or "^" joins the choices, so A ^ B gives both A and B. The result
  // is undefined only if no choice brought runs; an empty set is kept, and then no entry counts.
  const named = choices.flat().flatMap(({ runs }) => (runs ? [runs] : []));
  return {
    who: ({ person }) => choices.some((joined) => joined.every(({ test }) => test(person.id))),
    runs: named.length > 0 ? new Set(named.flatMap((runs) => [...runs])) : undefined,
    isOpen,
  };
}

const fields = {
  any: ({ person }: Member) =>
    `${person.name} ${person.first} ${person.last} ${person.email} ${person.mobile}`,
  name: ({ person }: Member) => person.name,
  first: ({ person }: Member) => person.first,
  last: ({ person }: Member) => person.last,
  email: ({ person }: Member) => person.email,
  phone: ({ person }: Member) => person.mobile,
  timezone: ({ person }: Member) => person.timezone,
  id: ({ person }: Member) => person.id,
  membership: ({ externalStatus }: Member) => externalStatus,
  external: ({ externalId }: Member) => externalId,
  login: ({ person }: Member) => person.lastSignInAt ?? "",
  joined: ({ createdAt }: Member) => createdAt,
};
const fieldNames = Object.keys(fields) as (keyof typeof fields)[];

function readMemberTest(text: QueryText): Test<Member> {
  const field = text.takeOneOf(...fieldNames) ?? text.fail();
  const read = fields[field];
  if (text.take("empty")) return (member) => read(member) === "";
  const side = text.takeOneOf("before", "after");
  if (side) {
    const day = text.quoted();
    return (member) => {
      // Only the day is compared, so a moment on the named day is neither before nor after it. The
      // check for "" is needed because an empty text sorts before any day.
      const value = read(member).slice(0, 10);
      return value !== "" && (side === "before" ? value < day : value > day);
    };
  }
  // A text without digits is the number of nobody, also not of those who gave none.
  const digits = (value: string) => value.replace(/\D/g, "") || value;
  const test = readTextTest(text, field === "phone" ? digits : undefined);
  return (member) => test(read(member));
}

const sortKeys = ["last", "first", "name", "start", "end"] as const;

type PeopleClauses = {
  status: "any" | "active" | "retired";
  tests: Test<Member>[];
  entry: Test<Enrolment>;
  asksForEntry: boolean;
  sort: { key: (typeof sortKeys)[number]; isDescending: boolean } | undefined;
  limit: number;
};

export function readClauses(text: QueryText): PeopleClauses {
  const clauses: PeopleClauses = {
    status: "active",
    tests: [],
    entry: () => true,
    asksForEntry: false,
    sort: undefined,
    limit: Number.POSITIVE_INFINITY,
  };
  // Each clause adds to the earlier ones, and all must hold for the same entry. The earlier test
  // needs its own constant: a closure that read clauses.entry would call itself without end.
  const narrow = (test: Test<Enrolment>) => {
    const earlier = clauses.entry;
    clauses.entry = (entry) => earlier(entry) && test(entry);
    clauses.asksForEntry = true;
  };
  // Clauses may come in any order. A repeated status, sort or limit replaces the earlier one,
  // while repeated "where" clauses all apply: "where A or B where C" means (A or B) and C.
  while (!text.isDone) {
    if (text.take("status") && text.symbol("=")) {
      clauses.status = text.takeOneOf("any", "active", "retired") ?? text.fail();
    } else if (text.take("participant-state in")) {
      const wanted = text.list();
      narrow(({ state }) => wanted.includes(state));
    } else if (text.take("participant") && text.symbol("=")) {
      const wanted = text.takeOneOf("member", "trainer", "observer") ?? text.fail();
      narrow(({ role }) => role === wanted);
    } else if (text.take("where") || text.take("filter")) {
      clauses.tests.push(readTests(text, () => readMemberTest(text)));
    } else if (text.take("sort by")) {
      const key = text.takeOneOf(...sortKeys) ?? text.fail();
      clauses.sort = { key, isDescending: text.takeOneOf("asc", "desc") === "desc" };
    } else if (text.take("limit")) clauses.limit = text.number();
    else text.fail();
  }
  return clauses;
}

function hasStatus(member: Member, status: string): boolean {
  return status === "any" || member.status === status;
}

function startOf(asker: Asker, entry: Enrolment): string {
  return String(asker.org.records.programs.find(({ id }) => id === entry.programId)?.startDate ?? "");
}

/** The members that a user query selects, in its order. */
export function selectMembers(queryText: string | null | undefined, asker: Asker): Ordered<Member> {
  const { org } = asker;
  const plainText = queryText?.trim() ?? "";
  const byName = (member: Member) => `${member.person.name.toLowerCase()} ${member.person.id}`;

  const single = readIdQuery(plainText);
  if (single) {
    // Of the rest only a status is read, and without one the member must be active: a retired
    // member needs "status = any" or "status = retired".
    const status = /status\s*=\s*(any|active|retired)/i.exec(single.rest)?.[1]?.toLowerCase() ?? "active";
    const member = org.members.get(single.id);
    return { rows: member && hasStatus(member, status) ? [member] : [], place: byName };
  }

  const text = new QueryText(fillPlaceholders(plainText || "all users", asker.member.person.id, asker.today));
  const { who, runs, isOpen } = readPeople(text, asker);
  if (isOpen) text.fail();
  const clauses = readClauses(text);
  const tests = [who, ...clauses.tests];
  // Only a participant clause demands an entry, and one entry must meet everything: when trainers
  // of A are asked for, a trainer in B who is a plain member in A is not found.
  if (clauses.asksForEntry) {
    const entries = org.enrolments.filter(
      (entry) => (!runs || runs.has(entry.programId)) && clauses.entry(entry),
    );
    const people = new Set(entries.map(({ userId }) => userId));
    tests.push(({ person }) => people.has(person.id));
  }
  const rows = [...org.members.values()].filter(
    (member) => hasStatus(member, clauses.status) && tests.every((test) => test(member)),
  );
  const { key, isDescending } = clauses.sort ?? { key: "name", isDescending: false };
  const starts = new Map<string, string>();
  if (key === "start" || key === "end") {
    for (const entry of org.enrolments) starts.set(entry.userId, startOf(asker, entry));
  }
  // Name and id follow the sort key, so no two members share a place: the last name Berg gives
  // "berg ada berg" and the id. The comparison below therefore needs no case for equals, and
  // reversing gives the exact descending order. The rows go out together with this function, so
  // both must keep to the same order.
  const place = (member: Member) => {
    const { person } = member;
    const text = key === "start" || key === "end" ? (starts.get(person.id) ?? "") : person[key];
    return `${text.toLowerCase()} ${byName(member)}`;
  };
  const places = new Map(rows.map((member) => [member, place(member)]));
  rows.sort((one, other) => (places.get(one)! < places.get(other)! ? -1 : 1));
  if (isDescending) rows.reverse();
  return { rows: rows.slice(0, clauses.limit), place, isDescending };
}

/** The program entries that a text of the same grammar selects, latest start first. */
export function selectEnrolments(queryText: string | null | undefined, asker: Asker): Enrolment[] {
  const { org, today } = asker;
  const text = new QueryText(
    fillPlaceholders(queryText?.trim() || "all users", asker.member.person.id, today),
  );
  const { who, runs, isOpen } = readPeople(text, asker, "entries");
  if (isOpen) text.fail();
  const clauses = readClauses(text);
  // Here the clauses test the entry itself, not whether its person has a matching one. Entries of
  // people who are not members of the organisation are left out.
  const rows = org.enrolments.filter((entry) => {
    const member = org.members.get(entry.userId);
    return (
      member !== undefined &&
      hasStatus(member, clauses.status) &&
      who(member) &&
      (!runs || runs.has(entry.programId)) &&
      clauses.entry(entry) &&
      clauses.tests.every((test) => test(member))
    );
  });
  const { key, isDescending } = clauses.sort ?? { key: "start", isDescending: true };
  const place = (entry: Enrolment) =>
    key === "start" || key === "end"
      ? startOf(asker, entry)
      : (org.members.get(entry.userId)?.person[key].toLowerCase() ?? "");
  // Entries can share a place, so equal ones must give 0. The stable sort keeps those in stored
  // order, which the reversal for a descending order turns round.
  rows.sort((one, other) => (place(one) < place(other) ? -1 : place(one) > place(other) ? 1 : 0));
  if (isDescending) rows.reverse();
  return rows.slice(0, clauses.limit);
}
