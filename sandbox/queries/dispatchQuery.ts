import { placeOf } from "../DispatchStore";
import type { Dispatch, Org } from "../records";
import { granted } from "../rights";
import { type DayRange, dayIn, readRange, shiftDay } from "./days";
import type { Ordered } from "./pages";
import {
  type Asker,
  findPeople,
  findRecords,
  type MemberOwner,
  peopleOf,
  peopleTiedTo,
  peopleTrainedBy,
} from "./people";
import { fillPlaceholders, QueryText, readIdQuery } from "./QueryText";
import { readTests, readTextTest, type Test } from "./tests";
import { readTrackers } from "./trackers";

type Order = { by: "when" | "createdAt" | "updatedAt"; isDescending: boolean };

/** A source that names its people lets the store look at their dispatches alone. */
type Source = { test: Test<Dispatch>; userIds?: Set<string> };

const owners = [
  "user",
  "author",
  "group",
  "user-label",
  "label",
  "program",
  "cohort",
  "swimlane",
  "share",
  "dispatch",
  "batch",
  "service",
] as const;
const events = [
  "answer",
  "confirm",
  "like",
  "bookmark",
  "process",
  "participant",
  "leader",
  "organizer",
] as const;

export type DispatchAnswer = Ordered<Dispatch> & { startDate: string | null; endDate: string | null };

/** Of those who take part in an appointment. */
export const roles = ["participant", "leader", "organizer"];

/**
 * Admins may read all. For the others, private dispatches are for those they concern, who take part, train them or
 * have them in their inbox; those of a swimlane for the groups that it was given.
 */
export function mayRead(asker: Asker): Test<Dispatch> {
  const me = asker.member.person.id;
  const isAdmin = asker.member.role === "admin";
  const trained = peopleTrainedBy(asker.org, me);
  const inbox = asker.org.inbox.filter(({ userId }) => userId === me);
  const received = new Set(inbox.map(({ entityId }) => entityId));
  const lanes = granted(asker.org, asker.member, "swimlane", asker.org.records.swimlanes);
  const laneIds = new Set(lanes.map(({ id }) => id));
  return ({ id, security, userId, authorId, swimlaneId, actions }) => {
    if (isAdmin || authorId === me) return true;
    if (swimlaneId && !laneIds.has(swimlaneId)) return false;
    if (security === "admin") return false;
    if (security !== "private") return true;
    const takesPart = actions.some(({ event, userId: who }) => who === me && roles.includes(event));
    return takesPart || userId === me || (userId !== null && trained.has(userId)) || received.has(id);
  };
}

function ownedBy(asker: Asker, owner: (typeof owners)[number], items: string[]): Source {
  const { org } = asker;
  const among = (ids: Set<string>, read: (dispatch: Dispatch) => string | null): Source => ({
    test: (dispatch) => ids.has(read(dispatch) ?? ""),
  });
  switch (owner) {
    case "author":
      return among(findPeople(org, items), ({ authorId }) => authorId);
    case "swimlane":
    case "share": {
      const lanes = org.records.swimlanes.filter(({ share }) => owner === "swimlane" || share === "public");
      return among(findRecords(lanes, items), ({ swimlaneId }) => swimlaneId);
    }
    case "dispatch":
      return among(new Set(items), ({ id }) => id);
    case "batch":
      return among(new Set(items), ({ batchId }) => batchId);
    case "service":
      return among(new Set(items), ({ serviceId }) => serviceId);
    default: {
      const userIds = peopleOf(asker, owner satisfies MemberOwner, items);
      return { ...among(userIds, ({ userId }) => userId), userIds };
    }
  }
}

function readEvents(text: QueryText, org: Org): Test<Dispatch> {
  const wanted = new Set<string>([text.takeOneOf(...events) ?? text.fail()]);
  for (let event = text.takeOneOf(...events); event; event = text.takeOneOf(...events)) wanted.add(event);
  const payload = text.takeOneOf("yes", "no", "undecided");
  const items = text.optionalList();
  const people = items && findPeople(org, items);
  return ({ actions }) =>
    actions.some(
      (action) =>
        wanted.has(action.event) &&
        (!payload || action.payload === payload) &&
        (!people || people.has(action.userId)),
    );
}

/** The latest day that it was anywhere. */
const latestDay = (moment?: Date) => dayIn("Pacific/Kiritimati", moment);

/** Under tomorrow stands what is written where it has begun, and also what is planned. */
function hasBegun({ when, createdAt, startTime }: Dispatch): boolean {
  const isAhead = startTime !== null && new Date(startTime) > new Date();
  return !isAhead && latestDay(new Date(createdAt)) >= when;
}

function allOf<Row>(tests: Test<Row>[]): Test<Row> {
  return (row) => tests.every((test) => test(row));
}

/** All dispatches that a dispatch query selects, in its order. */
export function selectDispatches(queryText: string | null | undefined, asker: Asker): DispatchAnswer {
  const { org, today } = asker;
  const me = asker.member.person.id;
  const maySee = mayRead(asker);
  const plainText = queryText ?? "";

  const single = readIdQuery(plainText);
  if (single) {
    const dispatch = org.dispatches.get(single.id);
    const rows = dispatch && maySee(dispatch) ? [dispatch] : [];
    const when = rows[0]?.when ?? null;
    return { rows, place: placeOf, startDate: when, endDate: when };
  }

  const isAll = plainText.trim().toLowerCase() === "all";
  const text = new QueryText(isAll ? "" : fillPlaceholders(plainText, me, today));
  const sources: Source[] = [];
  const exceptions: Test<Dispatch>[] = [];
  const filters: Test<Dispatch>[] = [];
  let levels: Test<Dispatch> | undefined;
  const usualLevels: Test<Dispatch> = ({ security, userId, authorId }) =>
    security !== "admin" && (security !== "private" || userId === me || authorId === me);
  let range: DayRange | undefined;
  let order: Order | undefined;
  let limit = Number.POSITIVE_INFINITY;
  let statuses = ["active"];
  let looksEverywhere = false;

  const readPick = (): boolean => {
    if (text.take("all user")) sources.push({ test: ({ userId }) => userId !== null });
    else if (text.take("all swimlane")) sources.push({ test: ({ swimlaneId }) => swimlaneId !== null });
    else if (text.take("current author")) sources.push({ test: ({ authorId }) => authorId === me });
    else if (text.take("current user")) {
      const tie = text.takeOneOf("cohort", "program", "following", "follower");
      const userIds = tie ? peopleTiedTo(asker, tie, me) : new Set([me]);
      sources.push({ test: ({ userId }) => userIds.has(userId ?? ""), userIds });
    } else if (text.take("all security")) levels = () => true;
    else if (text.take("given security")) {
      const wanted = text.list();
      levels = ({ security }) => wanted.includes(security ?? "org");
    } else if (text.take("given event")) filters.push(readEvents(text, org));
    else {
      const trackers = readTrackers(text, org);
      if (trackers) {
        filters.push(trackers.test);
        return true;
      }
      const label = text.takeOneOf("given dispatch-label", "except dispatch-label");
      if (label) {
        const ids = findRecords(org.records.labels, text.list());
        const isWanted = label.startsWith("given");
        filters.push(({ labels }) => labels.some((id) => ids.has(id)) === isWanted);
        return true;
      }
      const choice = text.takeOneOf("given", "except");
      if (!choice) return false;
      const owner = text.takeOneOf(...owners) ?? text.fail();
      const source = ownedBy(asker, owner, text.list());
      if (choice === "given") sources.push(source);
      else exceptions.push(source.test);
      looksEverywhere ||= owner === "dispatch" || owner === "batch";
    }
    return true;
  };

  const readClause = (): boolean => {
    const direction = text.takeOneOf("asc", "desc");
    if (direction) {
      const field = text.takeOneOf("when", "created", "updated") ?? "when";
      const by = field === "when" ? field : (`${field}At` as const);
      order = { by, isDescending: direction === "desc" };
    } else if (text.take("limit")) limit = text.number();
    else if (text.take("status in")) statuses = text.list();
    else if (text.take("where")) {
      filters.push(
        readTests(text, () => {
          const field = text.takeOneOf("body", "state") ?? text.fail();
          const test = readTextTest(text);
          return (dispatch) => test((field === "body" ? dispatch.body : dispatch.taskState) ?? "");
        }),
      );
    } else {
      const days = readRange(text, today);
      if (!days) return false;
      range = days;
    }
    return true;
  };

  let isOpen = false;
  while (readPick()) isOpen = text.symbol(",");
  while (!isOpen && readClause());
  if (isOpen || !text.isDone) text.fail();

  const lastYear = { first: shiftDay(today, -1, "year"), last: latestDay() };
  const days = range ?? (looksEverywhere ? {} : lastYear);
  const { by, isDescending } = order ?? { by: "when", isDescending: !range };
  levels ??= looksEverywhere ? () => true : usualLevels;
  const tests = [maySee, levels, ...filters, ({ status }: Dispatch) => statuses.includes(status)];
  if (days === lastYear) tests.push((dispatch) => dispatch.when <= today || hasBegun(dispatch));
  if (sources.length > 0) tests.push((dispatch) => sources.some(({ test }) => test(dispatch)));
  if (exceptions.length > 0) tests.push((dispatch) => !exceptions.some((test) => test(dispatch)));

  const people = sources.map(({ userIds }) => userIds);
  const onlyPerson = people.length === 1 && people[0]?.size === 1 ? [...people[0]][0] : undefined;
  let rows = org.dispatches.between(days.first, days.last, onlyPerson).filter(allOf(tests));
  const place = by === "when" ? placeOf : (dispatch: Dispatch) => `${dispatch[by]} ${dispatch.id}`;
  if (by !== "when") rows.sort((one, other) => (place(one) < place(other) ? -1 : 1));
  const startDate = days.first ?? rows[0]?.when ?? null;
  const endDate = (days === lastYear ? today : days.last) ?? rows.at(-1)?.when ?? null;
  if (isDescending) rows.reverse();
  if (rows.length > limit) rows = rows.slice(0, limit);
  return { rows, place, isDescending, startDate, endDate };
}
