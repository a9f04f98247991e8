import { expect, test } from "vitest";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { dayjs } from "../../../core/support/dates/dates";
import { isLive, kindTitle, liveKinds, liveRuns } from "./livePrograms";
import { programPhase } from "./programPhase";

const kind = (id: string, name: string) => ({ id, name, duration: 28 }) as KindWithDocument;
const run = (id: string, programKind: string, startDate: string) =>
  ({ id, programKind, startDate }) as ListedProgram;

// The clocks change within this window, in Europe as in America.
const start = "2024-03-20";
test.each([
  ["2024-02-27T23:59:59", false, { startsIn: 22 }],
  ["2024-02-28T00:00:00", true, { startsIn: 21 }],
  ["2024-03-19T12:00:00", true, { startsIn: 1 }],
  ["2024-03-20T00:30:00", true, { day: 1 }],
  ["2024-03-31T23:30:00", true, { day: 12 }],
  ["2024-04-17T08:00:00", true, { day: 29 }],
  ["2024-04-18T00:00:00", true, {}],
  ["2024-05-29T00:00:00", true, {}],
  ["2024-05-29T00:00:01", false, {}],
])("at %s a program of 28 days is live: %s, and stands at %o", (time, live, phase) => {
  const now = dayjs(time).toDate();
  expect(isLive(run("r", "k", start), kind("k", "K"), now)).toBe(live);
  const { color: _, ...place } = programPhase(start, 28, now);
  expect(place).toEqual(phase);
});

test("live programs are listed by kind and by start; those that begin together keep their order", () => {
  const kinds = [kind("b", "Tamburo Tamburo B"), kind("a", "A"), kind("none", "0")];
  const programs = [
    run("late", "b", "2024-03-22"),
    run("same", "b", start),
    run("too", "a", start),
    run("again", "b", start),
  ];
  const live = liveKinds(programs, kinds, dayjs("2024-03-20").toDate());
  expect(live.map(({ kind, programs }) => [kind.id, programs.map(({ id }) => id)])).toEqual([
    ["a", ["too"]],
    ["b", ["same", "again", "late"]],
  ]);
  expect(liveRuns(live).map(({ program }) => program.id)).toEqual(["too", "same", "again", "late"]);
  expect(kindTitle(kinds[0]!)).toBe("Tamburo B");
});
