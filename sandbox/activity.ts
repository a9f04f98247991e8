/** How much goes on in an organisation, a row for each thing that somebody wrote. */
import type { Platform } from "./Platform";
import { dayHere, shiftDay } from "./queries/days";
import type { Channel, Org } from "./records";
import { Random } from "./seed/Random";

type Place = { grouping: string; destination: string; destinationKind: string; destinationName: string };
type Activity = Place & { date: string; by: string };

type Source = {
  rows: Activity[];
  /** The first day of which each row is known. */
  began: string;
  /** A place where somebody would write. */
  somewhere(by: string, random: Random): Place;
};

function chatOf({ channels }: Platform, org: Org, today: string): Source {
  const own = [...channels.values()].filter(({ kind, orgId, members }) =>
    kind === "direct" ? [...members.keys()].every((id) => org.members.has(id)) : orgId === org.id,
  );
  const written = own.filter(({ kind }) => kind !== "self");
  const placeOf = ({ id, kind, name }: Channel): Place => ({
    // The console knows the organisation's own channels by this name.
    grouping: kind === "org" ? "system" : kind,
    destination: id,
    destinationKind: "channel",
    destinationName: name,
  });
  return {
    rows: written.flatMap((channel) =>
      channel.messages.map(({ createdAt, userId }) => ({ ...placeOf(channel), by: userId, date: createdAt })),
    ),
    began: written.length > 0 ? today : "",
    somewhere: (_, random) => placeOf(random.pick(written)),
  };
}

function dispatchesOf({ dispatches, members, records }: Org, today: string): Source {
  const trackers = new Map(records.trackers.map(({ id, name }) => [id, name]));
  const lanes = new Map(records.swimlanes.map(({ id, name }) => [id, name]));
  const placeOf = (trackerId: string | null, swimlaneId: string | null, userId: string | null): Place => ({
    grouping: trackers.get(trackerId ?? "") ?? "none",
    destination: swimlaneId ?? userId ?? "",
    destinationKind: swimlaneId ? "swimlane" : "user",
    destinationName: lanes.get(swimlaneId ?? "") ?? members.get(userId ?? "")?.person.name ?? "",
  });
  const written = dispatches.between(undefined, today);
  return {
    rows: written.map(({ trackerId, swimlaneId, userId, authorId, createdAt }) => ({
      ...placeOf(trackerId, swimlaneId, userId),
      by: authorId,
      date: createdAt,
    })),
    began: written[0]?.when ?? "",
    somewhere: (by, random) =>
      random.chance(0.2)
        ? placeOf(null, random.pick(records.swimlanes).id, null)
        : placeOf(random.pick(records.trackers).id, null, by),
  };
}

/** Of the years before only this is left: that people wrote, more of them from month to month. */
function* bygone(org: Org, from: string, until: string, somewhere: Source["somewhere"]): Generator<Activity> {
  const people = [...org.members.values()]
    .map(({ person, createdAt }) => ({ id: person.id, joined: createdAt.slice(0, 10) }))
    .sort((one, other) => (one.joined < other.joined ? -1 : 1));
  let here = 0;
  for (let day = from; day < until; day = shiftDay(day, 1, "day")) {
    while (here < people.length && people[here]!.joined <= day) here += 1;
    // The same day is the same in every answer.
    const random = new Random(Number(day.replaceAll("-", "")) + org.name.length);
    const isWeekend = [0, 6].includes(new Date(`${day}T12:00Z`).getUTCDay());
    const count = Math.round(here * (isWeekend ? 0.15 : 0.4) * (0.6 + 0.8 * random.next()));
    for (let row = 0; row < count; row += 1) {
      const by = people[Math.floor(random.next() ** 2 * here)]!.id;
      const hour = String(random.between(6, 21)).padStart(2, "0");
      yield { ...somewhere(by, random), by, date: `${day}T${hour}:${random.between(10, 59)}:00.000Z` };
    }
  }
}

export function activityOf(platform: Platform, org: Org, entity: string, from: string, until: string) {
  const today = dayHere();
  const { rows, began, somewhere } =
    entity === "chat" ? chatOf(platform, org, today) : dispatchesOf(org, today);
  const end = until < began ? shiftDay(until, 1, "day") : began;
  const known = rows.filter(({ date }) => date.slice(0, 10) >= from && date.slice(0, 10) <= until);
  return [...bygone(org, from, end, somewhere), ...known];
}
