import { CohortService, type ProgramCohort } from "../../core/entities/CohortService";
import { ParticipantService, type ProgramParticipant } from "../../core/entities/ParticipantService";
import { PendingValues } from "../../core/saving/PendingValues";
import { refusalReason } from "../../core/server/Refusal";
import type { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { say } from "../../locales/say";
import { notices } from "../../ui/notices/notices";
import { type ProgramParticipantState, type StateReason, stateOf, stateTitle } from "./participantStates";

type Participants = readonly ProgramParticipant[];

/** Of a participant's entry. Members have one, whichever cohort it is in by now, and no cohort here. */
type EntryIds = readonly [programId: string, userId: string, role: string, cohortId: string];

/** Trainers and observers; each of their cohorts has an entry of its own. */
export const isStaff = ({ role }: Pick<ProgramParticipant, "role">): boolean =>
  role === "trainer" || role === "observer";

export function entryIds(entry: ProgramParticipant, cohortId = entry.cohortId): EntryIds {
  const { programId, userId, role } = entry;
  return [programId ?? "", userId ?? "", role ?? "", (isStaff(entry) && cohortId) || ""];
}

async function readEntry(
  [programId, userId, role, cohortId]: EntryIds,
  visit: Visit,
): Promise<ProgramParticipant> {
  const entries = await visit.of(ParticipantService.Instance).entriesOf(userId, programId);
  // A trainer can be a member, too.
  const entry = entries.find((each) =>
    isStaff({ role }) ? (each.cohortId ?? "") === cohortId : !isStaff(each),
  );
  if (!entry) throw new Error("Takes no part in the program any more");
  return entry;
}

const tell = (failure: unknown, name: string) => {
  Log.error(failure);
  const reason = refusalReason(failure);
  notices.show(
    reason
      ? {
          id: "board.refused",
          defaultMessage: "{name} is back in the old place: {reason}",
          values: { name, reason },
        }
      : {
          id: "board.not-saved",
          defaultMessage: "{name} is back in the old place: the change could not be saved.",
          values: { name },
        },
  );
};

/** What became of participants, and what was said of it. */
export type Standing = {
  state: ProgramParticipantState;
  stateDetail: string | null;
  comments: string | null;
};

/** Nobody says why somebody is active. Platforms can keep why they had left. */
export const standingOf = (
  state: ProgramParticipantState,
  { stateDetail, comments }: { [Part in keyof StateReason]?: string | null } = {},
): Standing =>
  state === "active"
    ? { state, stateDetail: null, comments: null }
    : { state, stateDetail: stateDetail || null, comments: comments?.trim() || null };

export const standings = new PendingValues<Standing, EntryIds>({
  name: "standings",
  async read(ids, visit) {
    const entry = await readEntry(ids, visit);
    return standingOf(stateOf(entry), entry);
  },
  async write(ids, { state, stateDetail, comments }, _now, visit) {
    const { cohortId } = await readEntry(ids, visit);
    const [programId, userId] = ids;
    const reason = [stateDetail ?? undefined, comments ?? undefined] as const;
    await visit.of(ParticipantService.Instance).updateState(userId, programId, cohortId, state, ...reason);
  },
  say({ state, stateDetail, comments }) {
    const { id, defaultMessage } = stateTitle(state);
    return [say(id, defaultMessage), stateDetail, comments].filter(Boolean).join(" · ");
  },
  tell,
});

/** In which cohort members are, and whether staff are in one. */
export const cohortPlaces = new PendingValues<string | null, EntryIds>({
  name: "cohorts of participants",
  read: async (ids, visit) => {
    const [programId, userId, , cohortId] = ids;
    if (!cohortId) return (await readEntry(ids, visit)).cohortId;
    const entries = await visit.of(ParticipantService.Instance).entriesOf(userId, programId);
    return entries.some((entry) => entry.cohortId === cohortId) ? cohortId : null;
  },
  write([programId, userId, role], cohortId, now, visit) {
    const service = visit.of(ParticipantService.Instance);
    return cohortId
      ? service.updateUser(userId, programId, cohortId, role || undefined)
      : service.clearCohort(userId, programId, now!, role || undefined);
  },
  async say(cohortId, [programId], visit) {
    const service = visit.of(CohortService.Instance);
    const cohorts = service.recordsIn<ProgramCohort>(await service.listFetch({ programId }));
    const name = cohorts.find(({ id }) => id === cohortId)?.name;
    return name ?? say("board.no-cohort", ":: No cohort ::");
  },
  tell,
});

/** The entries of a reading that was asked for at `askedAt`, with what was changed since. */
export function withChanges(entries: Participants, askedAt: number): Participants {
  const added = cohortPlaces.allSince(askedAt).flatMap(({ ids: [programId, userId, , cohortId], value }) => {
    const own = entries.filter((entry) => entry.programId === programId && entry.userId === userId);
    const isNew = cohortId && value && !own.some((entry) => entry.cohortId === cohortId);
    return own[0] && isNew ? [{ ...own[0], cohortId }] : [];
  });
  return [...entries, ...added].map((entry) => {
    const ids = entryIds(entry);
    const [standing, place] = [standings.since(askedAt, ids), cohortPlaces.since(askedAt, ids)];
    if (!standing && !place) return entry;
    return { ...entry, ...standing?.value, ...(place && { cohortId: place.value }) };
  });
}
