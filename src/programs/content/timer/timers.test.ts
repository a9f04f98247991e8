/*
 * Tests the stages of timed tasks as plain arithmetic, and IntervalRun against a fake clock. Two
 * ways of moving time matter here: setSystemTime shifts the clock without firing timers, like a
 * page that sleeps, while advanceTimersByTime lets the ticks happen. Sounds are replaced by spies,
 * so that what would be heard can be counted.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { SoundId } from "../../../core/start/SoundId";
import { Sounds } from "../../../core/start/Sounds";
import { IntervalRun } from "./IntervalRun";
import { cueBetween, stageAt, timedStages } from "./timedStages";

const minute = 60_000;

beforeEach(() => vi.useFakeTimers());

test("a timed task goes through its stages in real time, also past what nobody saw", () => {
  const stages = timedStages({ duration: "5", prep: 3, rest: "30", cycles: 3 });
  expect(stages.map(({ kind, ms }) => `${kind} ${ms / 1000}`)).toEqual([
    ...["prep 3", "timer 300", "rest 30", "timer 300", "rest 30", "timer 300"],
  ]);
  expect(timedStages({ duration: "1,5", prep: 0 })).toMatchObject([{ ms: 1.5 * minute }]);
  // The second round begins at 333,000 ms, after the preparation, one round and one rest, and has
  // index 3.
  expect(stageAt(stages, 3000 + 5 * minute + 30_000 + minute)).toEqual({ index: 3, within: minute });
  // This leap ends 30 s into the second round. The first start and the rest are passed over, and
  // only the latest change counts.
  expect(cueBetween(stages, 1000, 3000 + 6 * minute)).toBe("soundStart");
  expect(cueBetween(stages, 1000, 60 * minute)).toBe("soundFinal");
  // Both moments lie past the end at 963 s, so the final sound isn't repeated.
  expect(cueBetween(stages, 60 * minute, 61 * minute)).toBeUndefined();
});

test("a round without a length never ends by itself", () => {
  // A duration of 0 becomes Infinity, which even 1e9 ms, more than eleven days, doesn't reach.
  expect(stageAt(timedStages({ duration: 0, prep: 0 }), 1e9).index).toBe(0);
});

test.each([
  { when: "the page is hidden", away: 31_000, ran: 1000 },
  { when: "its owner takes a brief call", away: minute, ran: 0 },
  { when: "its owner takes a call", away: 15 * minute, ran: 0 },
])("a set whose time comes while $when has run for $ran ms afterwards", ({ away, ran }) => {
  const sounds = vi.spyOn(Sounds, "playMediaUniversal").mockReturnValue(undefined);
  const ended: string[] = [];
  // Names `run` before its declaration, which works because it is first called after that. The
  // rest's `done` begins the set on the same run.
  const begin = (title: string, duration: number, done: () => void) =>
    run.begin({
      ...{ duration, checkpoint: duration, timer: true, autoStart: true, ringSound: true },
      done: () => {
        ended.push(title);
        done();
        return true;
      },
    });
  const run = new IntervalRun(() => {});
  begin("rest", 30, () => begin("set", 600, () => {}));
  // For 31 s away, the rest of 30 s ended 1 s ago, and the set is expected to have run since then.
  // After the longer absences it starts from 0.
  vi.setSystemTime(Date.now() + away);
  vi.advanceTimersByTime(150);
  expect(ended).toEqual(["rest"]);
  // Leaves room for the 150 ms of ticks that were just let through.
  expect(Math.abs(run.watch.elapsed - ran)).toBeLessThan(200);
  vi.advanceTimersByTime(11 * minute);
  expect(ended).toEqual(["rest", "set"]);
  expect(sounds.mock.calls.filter(([sound]) => sound === SoundId.TimerComplete)).toHaveLength(2);
});

test("the end is heard when it comes, however the ticks before it were held up", () => {
  const sounds = vi.spyOn(Sounds, "playMediaUniversal").mockReturnValue(undefined);
  const run = new IntervalRun(() => {});
  run.begin({ duration: 600, timer: true, ringSound: true, done: () => false });
  run.tap();
  vi.setSystemTime(Date.now() + 5 * minute + 37);
  // Together with the leap this makes 599,999 ms, one short of the end. The 3 ms below cross it.
  vi.advanceTimersByTime(5 * minute - 37 - 1);
  expect(sounds).not.toHaveBeenCalledWith(SoundId.TimerComplete);
  vi.advanceTimersByTime(3);
  expect(sounds).toHaveBeenCalledWith(SoundId.TimerComplete);
});

test("a rest whose page was thrown away is over by now, and nobody hears of it late", () => {
  const sounds = vi.spyOn(Sounds, "playMediaUniversal").mockReturnValue(undefined);
  const done = vi.fn(() => true);
  const run = new IntervalRun(() => {});
  const rest = { duration: 30, timer: true, autoStart: true, prep: true, ringSound: true, done };
  run.begin(rest, { elapsed: 28_500, isRunning: true });
  expect(done).not.toHaveBeenCalled();
  // Already 10 s over when it begins, so `done` is expected within this call, and in silence.
  run.begin(rest, { elapsed: 40_000, isRunning: true });
  expect(done).toHaveBeenCalledOnce();
  expect(sounds).not.toHaveBeenCalled();
});

test("a preparation beeps in its last three seconds", () => {
  const sounds = vi.spyOn(Sounds, "playMediaUniversal").mockReturnValue(undefined);
  const run = new IntervalRun(() => {});
  run.begin({ duration: 10, timer: true, prep: true, done: () => true });
  run.tap();
  const beeps = () => sounds.mock.calls.filter(([sound]) => sound === SoundId.TimerEnding).length;
  // The sums are 6.9, 7.2, 8.2 and 9.2 s, so each later step crosses one of the marks at 7, 8 and
  // 9 s.
  const heard = [6900, 300, 1000, 1000].map((ms) => {
    vi.advanceTimersByTime(ms);
    return beeps();
  });
  expect(heard).toEqual([0, 1, 2, 3]);
});
