/*
 * Checks the workout code without drawing anything: how amounts are worded, which phases an
 * exercise runs through, how one goes back, jumps and resumes, and what is read from pages and
 * entries. Most tests feed small literal profiles to the functions and compare the result. The
 * phase tests walk the states from firstSet through afterPhase, as the helper below does.
 */
import { expect, test } from "vitest";
import { beginRun, chooseExercise } from "../content/contentRun";
import { taskEstimate } from "../content/intro/taskEstimate";
import type { ExerciseProfile } from "./ExerciseDocument";
import { imagesOf, titleParts } from "./ExerciseDocument";
import { readExercise, workoutEntries } from "./exercisePages";
import { stepBefore } from "./steps/alternatives";
import { afterPhase, beforeSet, firstSet, jumpTo, phaseOf, resumeSet, type SetState } from "./steps/setPhase";
import { restsBetweenSets, setsOf, WorkoutData } from "./WorkoutData";

// Low and high may be numbers or text. From 30 to 120 seconds reads as 0.5-2 minutes, while 60 to
// 150 becomes 60-02:30 with no unit, and a max replaces the count altogether.
test.each<[ExerciseProfile, string[]]>([
  [{ low: 12, high: "8", countUnit: "repetitions" }, ["8-12", "REPS"]],
  [{ low: "10", countUnit: "repetitions-weight" }, ["10", "REPETITIONS WEIGHT"]],
  [{ low: 1, countUnit: "minutes" }, ["1", "MIN"]],
  [{ low: 30, high: 120, countUnit: "seconds" }, ["0.5-2", "MINS"]],
  [{ low: 60, high: 150, countUnit: "seconds" }, ["60-02:30", ""]],
  [{ low: 90, high: 90, countUnit: "seconds" }, ["90", "SECS"]],
  [{ low: 5, max: "deep-burn" }, ["DEEP BURN"]],
])("%j reads %j", (profile, texts) => {
  expect(WorkoutData.lowHigh(profile)).toEqual(texts);
});

/** Everything that is shown from the first phase to the last. */
function phases(profile: ExerciseProfile): string[] {
  const shown: string[] = [];
  // Ends because afterPhase returns undefined once the last set is over.
  for (let state: SetState | undefined = firstSet(profile); state; state = afterPhase(state, profile)) {
    const { kind, number, duration, timer } = phaseOf(state, profile);
    // Numbers begin at 1, so the filter drops only what is false: the number of a rest or
    // preparation, and the seconds of a phase without a timer.
    shown.push([kind, kind === "set" && number, timer && `${duration}s`].filter(Boolean).join(" "));
  }
  return shown;
}

// The timed case starts with rest true, which gives the usual 4 seconds of preparation. With
// restType none, set 1 is then followed directly by set 2.
test.each<[string, ExerciseProfile, string[]]>([
  [
    "counted",
    { sets: 3, low: 8, rest: 30, restType: "seconds" },
    ["set 1", "rest 30s", "set 2", "rest 30s", "set 3"],
  ],
  [
    "timed",
    { sets: "2", low: 45, countUnit: "seconds", restType: "none" },
    ["prep 4s", "set 1 45s", "set 2 45s"],
  ],
  ["with a preparation", { sets: 1, low: 8, countUnit: "reps", prepTime: 6 }, ["prep 6s", "set 1"]],
  ["once a side", { sets: 2, low: 8, rest: 30, restType: "left-right" }, ["set 1", "set 2"]],
])("the phases of an exercise that is %s", (_, profile, expected) => {
  expect(phases(profile)).toEqual(expected);
});

test("the way back leads to the set before, and from the first one to the exercise before", () => {
  const profile = { sets: 3, low: 8, rest: 30, restType: "seconds" };
  const third = { set: 2, rest: false, half: false };
  // One step back from the third set is the rest before the second one, so set is 1. From there
  // firstSet takes over with set 0.
  const second = beforeSet(third, profile)!;
  expect([second.set, beforeSet(second, profile)?.set, beforeSet(firstSet(profile), profile)]).toEqual([
    1,
    0,
    undefined,
  ]);
});

test("a timed set that was left begins with a moment to get ready, and a chosen one at once", () => {
  const profile = { sets: 3, low: 45, countUnit: "seconds", restType: "none" };
  // Nothing of the set had elapsed, so resumeSet sets rest for a timed exercise. As there is no
  // rest between sets, phaseOf makes a preparation of it.
  const left = resumeSet(profile, { set: 1, rest: false, half: false });
  expect([left.set, phaseOf(left, profile).kind]).toEqual([1, "prep"]);
  // The jump drops the rest flag because this profile has no rests, so the third set starts
  // without a preparation.
  expect(phaseOf(jumpTo(2, firstSet(profile), profile), profile)).toMatchObject({ kind: "set", number: 3 });
  // A place past the end is pulled back to the last set: the smaller of 3 and 3 - 1 is 2.
  expect(resumeSet(profile, jumpTo(3, left, profile)).set).toBe(2);
  const once = { low: 45, countUnit: "seconds" };
  // A profile that names no sets still has to count as set 1 when it is taken up after 9 seconds.
  expect(phaseOf(resumeSet(once, { ...left, set: 0, elapsed: 9000 }), once).number).toBe(1);
  const rightSide = { ...left, half: true };
  // A jump to the current set returns the state as it is, or the finished side would be lost.
  expect(jumpTo(1, rightSide, profile)).toEqual(rightSide);
});

test("the way back from an exercise offers the alternatives before it again", () => {
  const entries = [{}, { orNext: true }, { orNext: true }, {}, {}];
  // From step 5 the way goes to 4, then past entries 3 and 2, which both have orNext, and stops at
  // 2. Step 1 gives 0, which lies before the first entry.
  expect([5, 2, 1].map((step) => stepBefore(entries, step))).toEqual([2, 1, 0]);
});

test("whoever chose an exercise isn't asked to choose again", () => {
  const entries = [{ handle: "squats", orNext: true }, { handle: "plank" }];
  const { task, step } = chooseExercise(beginRun({ entries }, "exercise-chooser"), "squats");
  // The chooser opens only where orNext is exactly true, so false on the chosen entry keeps it
  // shut.
  expect(task.entries![step - 1]!.orNext).toBe(false);
});

test("an exercise keeps what can be read of it", () => {
  // Each odd value stands for one rule: a number becomes text, while nulls, a plain string in
  // place of a list or a language's texts, an empty images object and an array as a count are left
  // out.
  const written = {
    task: { en: { title: 7, equipment: "mat", goodForms: [null, { title: "Slow" }] }, ja: "腕立て" },
    images: {},
    profiles: [null, { level: "default", sets: 3, low: [] }],
  };
  expect(readExercise(JSON.stringify(written))).toEqual({
    task: { en: { title: "7", goodForms: [{ title: "Slow" }] } },
    profiles: [{ level: "default", sets: "3" }],
  });
  // Text that can't be parsed gives undefined and doesn't throw.
  expect(readExercise("{ not JSON")).toBeUndefined();
});

// An empty bound isn't filled from the page when the other one is given: low 15 reads "15" and not
// "15-12". An empty rest means no rest, whereas a rest that isn't mentioned comes from the page.
test.each([
  [{ sets: "", low: "", high: "" }, "8-12", 3, true],
  [{ low: "15", high: "" }, "15", 3, true],
  [{ low: "", high: "10" }, "10", 3, true],
  [{ sets: "2", rest: "" }, "8-12", 2, false],
])("a workout that says %j of an exercise takes the others from its page", (instance, count, sets, rests) => {
  const [entry] = workoutEntries([{ handle: "squats", instance }], "workout")!;
  const own = { sets: 3, low: 8, high: 12, restType: "seconds", rest: 60 };
  const profile = WorkoutData.derivedProfile(entry, own)!;
  expect([WorkoutData.lowHigh(profile)[0], setsOf(profile), restsBetweenSets(profile)]).toEqual([
    count,
    sets,
    rests,
  ]);
});

test("titles and estimates", () => {
  const document = { task: { en: { title: "Row (one arm) (slow)" } } };
  expect(titleParts(document)).toMatchObject({ title: "Row", subtitle: "one arm" });
  const entry = { instance: { low: 10, rest: 30, sets: 3 } };
  expect(taskEstimate({ entries: [entry, entry, entry] }, "exercise-list")).toBe(14);
  // Ranges written as text have to be understood as well as plain numbers.
  const range = { instance: { low: "45-60", rest: "15", sets: "3-4" } };
  expect(taskEstimate({ entries: [range] }, "exercise-list")).toBe(3);
  expect(taskEstimate({ body: "word ".repeat(250) }, "lesson")).toBe(3);
});

// The one image has to serve as the preview and also as a slideshow of one.
test("an exercise with a single picture shows it everywhere", () => {
  const image = { url: "row.jpg" };
  expect(imagesOf({ images: [{ lang: "en", image }] })).toMatchObject({
    previewImage: image,
    slideshow: [image],
  });
});
