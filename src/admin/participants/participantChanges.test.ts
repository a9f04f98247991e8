import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ParticipantService, type ProgramParticipant } from "../../core/entities/ParticipantService";
import { signedOut } from "../../core/server/sessionEvents";
import { cohortPlaces, entryIds, standingOf, standings, withChanges } from "./participantChanges";

const person = (userId: string, role = "member", cohortId: string | null = null) =>
  ({ programId: "run", userId, role, cohortId, displayName: userId }) as ProgramParticipant;
const anna = person("anna", "member", "a");
const coach = person("coach", "trainer", "a");
const list = [coach, anna];

const places = (askedAt = 0) =>
  withChanges(list, askedAt).map(({ userId, cohortId, state }) =>
    [userId, cohortId, state].filter(Boolean).join(" "),
  );

const service = ParticipantService.Instance;
beforeEach(() => {
  vi.spyOn(service, "entriesOf").mockImplementation(async (userId) =>
    list.filter((entry) => entry.userId === userId),
  );
});
afterEach(() => signedOut.send());

test("members move, staff stand in several cohorts, and the state of each entry is its own", async () => {
  const updateUser = vi.spyOn(service, "updateUser").mockResolvedValue({} as never);
  const clearCohort = vi.spyOn(service, "clearCohort").mockResolvedValue({} as never);
  const updateState = vi.spyOn(service, "updateState").mockResolvedValue({} as never);

  await cohortPlaces.change({ ids: entryIds(anna, "b"), from: "a", to: "b" });
  await cohortPlaces.change({ ids: entryIds(coach, "b"), from: null, to: "b" });
  expect(places()).toEqual(["coach a", "anna b", "coach b"]);
  expect(updateUser.mock.calls).toEqual([
    ["anna", "run", "b", "member"],
    ["coach", "run", "b", "trainer"],
  ]);

  await standings.change({
    ids: entryIds(coach),
    from: standingOf("active"),
    to: standingOf("dropped", { stateDetail: "quit", comments: "Moved" }),
  });
  expect(updateState.mock.calls).toEqual([["coach", "run", "a", "dropped", "quit", "Moved"]]);
  await cohortPlaces.change({ ids: entryIds(coach), from: "a", to: null });
  expect(clearCohort.mock.calls).toEqual([["coach", "run", "a", "trainer"]]);
  expect(places()).toEqual(["coach dropped", "anna b", "coach b"]);
  expect(places(Number.MAX_VALUE)).toEqual(["coach a", "anna a"]);
});

test("whoever was taken back can leave again unasked, also where the platform keeps why they had left", async () => {
  const reason = { stateDetail: "quit", comments: "Moved" };
  const updateState = vi.spyOn(service, "updateState").mockResolvedValue({} as never);
  vi.spyOn(service, "entriesOf").mockResolvedValue([{ ...anna, state: "active", ...reason }]);
  const to = standingOf("withdrawn", { stateDetail: "non-start" });
  await standings.change({ ids: entryIds(anna), from: standingOf("active"), to });
  expect(updateState).toHaveBeenCalledWith("anna", "run", "a", "withdrawn", "non-start", undefined);
});

test("of a trainer who takes part, too, the member's entry is changed", async () => {
  const updateState = vi.spyOn(service, "updateState").mockResolvedValue({} as never);
  const member = person("eva", "member", "b");
  vi.spyOn(service, "entriesOf").mockResolvedValue([person("eva", "trainer", "a"), member]);
  await standings.change({
    ids: entryIds(member),
    from: standingOf("active"),
    to: standingOf("withdrawn", { stateDetail: "non-start" }),
  });
  expect(updateState).toHaveBeenCalledWith("eva", "run", "b", "withdrawn", "non-start", undefined);
});
