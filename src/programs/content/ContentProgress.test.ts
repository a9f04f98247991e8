import { beforeEach, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { UnfinishedStore } from "../../core/unfinished/UnfinishedStore";
import type { ContentPlace } from "./ContentPlace";
import { ContentProgress } from "./ContentProgress";
import { beginRun } from "./contentRun";

const today = new Date(2026, 2, 29, 12);
const workout: ContentPlace = { id: "day-1", handle: "workout", date: today, status: "new" };
const stepOf = (place = workout, schema = "exercise-list") => new ContentProgress(place).load(schema)?.step;

function come(userId: string, orgId: string) {
  AppContext.profile = { ...AppContext.profile, id: userId };
  AppContext.orgId = orgId;
}

beforeEach(() => {
  UnfinishedStore.Instance.clear();
  come("ann", "o1");
  new ContentProgress(workout).save({ ...beginRun({}, "exercise-list"), step: 3 });
});

test("a task goes on for its member, on its day", () => {
  expect(stepOf()).toBe(3);
  expect(stepOf({ ...workout, date: new Date(2026, 2, 30, 0, 5) })).toBeUndefined();
  expect(stepOf({ ...workout, date: undefined })).toBeUndefined();
  expect(stepOf({ ...workout, id: "day-2" })).toBeUndefined();
  expect(stepOf(workout, "lesson")).toBeUndefined();
  come("ben", "o1");
  expect(stepOf()).toBeUndefined();
  come("ann", "o2");
  expect(stepOf()).toBeUndefined();
});

test("two workouts of one day keep their own places and results", () => {
  const other = new ContentProgress({ ...workout, id: "day-2" });
  other.save({ ...beginRun({}, "exercise-list"), step: 5 });
  other.savePlace("squats", { set: 2 });
  new ContentProgress(workout).savePlace("squats", { set: 1 });
  expect(stepOf()).toBe(3);
  expect(stepOf({ ...workout, id: "day-2" })).toBe(5);
  expect(other.loadPlace("squats")).toEqual({ set: 2 });
});

test("a task that closes after its member has gone to another org is kept in its own", () => {
  const left = new ContentProgress(workout);
  come("ann", "o2");
  left.save({ ...beginRun({}, "exercise-list"), step: 4 });
  expect(stepOf()).toBeUndefined();
  new ContentProgress(workout).save({ ...beginRun({}, "exercise-list"), step: 1 });
  come("ann", "o1");
  expect(stepOf()).toBe(4);
  left.clear("exercise-list");
  expect(stepOf()).toBeUndefined();
  come("ann", "o2");
  expect(stepOf()).toBe(1);
});
