import { SoundId } from "../../../core/start/SoundId";
import { Stopwatch } from "../../../ui/stopwatch/Stopwatch";
import { prepareSignals, signal } from "./signal";

export type IntervalOptions = {
  /** Seconds. */
  duration: number;
  /** Seconds after which a sound tells that the least is done. */
  checkpoint?: number;
  /** By the clock; otherwise a tap ends the run. */
  timer: boolean;
  /** Begins by itself. */
  autoStart?: boolean;
  /** A countdown that is heard. */
  prep?: boolean;
  /** "left-right": once a side. */
  restType?: string;
  mute?: boolean;
  ringSound?: boolean;
  /** The last sound of all. */
  ringId?: SoundId;
  /** Answers whether another run follows. */
  done: () => boolean;
  markHalf?: () => void;
};

/** Where somebody left a run. */
export type LeftRun = {
  /** Milliseconds of the side that were over. */
  elapsed?: number;
  /** The left side was done. */
  half?: boolean;
  /** They take it up again by a tap. */
  isPaused?: boolean;
  /** Whether it ran when the phone threw the page away. Then it went on, and what was to be heard meanwhile is over. */
  isRunning?: boolean;
};

const countdown = [3000, 2000, 1000];
/** Shortly before the first beep the ring changes its colour. */
const warningTime = 3900;

/** A hidden page gets a turn a second. After more, the device slept, or its owner took a call, and nobody exercised. */
const longestTurn = 2000;

/** Milliseconds by which a run begins late whose time came while nobody looked. */
function lateBy(at: number): number {
  const late = Date.now() - at;
  return late < longestTurn ? late : 0;
}

/** One stretch of time, or one thing to do until a tap. It keeps real time also while nobody can see it. */
export class IntervalRun {
  readonly watch = new Stopwatch(true);
  options: IntervalOptions = { duration: 0, timer: false, done: () => false };
  /** Of 100. */
  position = 0;
  /** After the checkpoint, or shortly before the end of a countdown. */
  isWarning = false;
  side: "left" | "right" = "left";
  private beeps = countdown;
  private isSilent = false;
  /** When the last run was over. The next one began then, also when its time came while the page was hidden. */
  private endedAt?: number;

  constructor(private readonly changed: () => void) {
    this.watch.hook(0, () => this.tick());
  }

  get hasSides(): boolean {
    return this.options.restType === "left-right" && !this.options.prep;
  }

  begin(options: IntervalOptions, left: LeftRun = {}): void {
    const { elapsed = 0, half, isPaused } = left;
    this.options = options;
    const { prep, ringId = SoundId.TimerComplete } = options;
    prepareSignals([prep ? SoundId.TimerEnding : SoundId.TimerMin, SoundId.TimerEnds, ringId]);
    this.side = half ? "right" : "left";
    const isRunning = left.isRunning ?? (options.autoStart === true && options.timer && !isPaused);
    const late = isRunning && this.endedAt !== undefined ? lateBy(this.endedAt) : 0;
    this.endedAt = undefined;
    this.isSilent = left.isRunning !== undefined;
    this.startAt(elapsed || late, isRunning);
    this.isSilent = false;
  }

  tap(): void {
    if (this.options.timer) this.watch.toggle();
    else this.end(Date.now());
    this.changed();
  }

  /** Leaves the left side before its time. */
  switchSide(): void {
    if (this.hasSides && this.side === "left") this.turn(Date.now());
    this.changed();
  }

  leave(): void {
    this.watch.unhook();
  }

  private startAt(from: number, isRunning: boolean): void {
    this.watch.stop();
    this.watch.reset(from);
    this.position = this.positionAt(from);
    this.isWarning = false;
    this.beeps = countdown;
    if (isRunning) this.watch.start();
    this.changed();
  }

  private positionAt(elapsed: number): number {
    const { duration, timer } = this.options;
    return timer && duration > 0 ? Math.min(Math.round(elapsed / duration) / 10, 100) : 0;
  }

  private tick(): void {
    const { duration, checkpoint = 0, timer, prep } = this.options;
    const { elapsed } = this.watch;
    const left = duration * 1000 - elapsed;
    this.position = this.positionAt(elapsed);
    if (timer && duration > 0) {
      if (left <= 0) {
        this.end(Date.now() + left);
        return;
      }
    }
    if (prep) this.countDown(left);
    else if (this.watch.isRunning && !this.isWarning && elapsed > checkpoint * 1000) {
      this.isWarning = true;
      this.play(SoundId.TimerMin);
    }
    this.changed();
  }

  private countDown(left: number): void {
    this.isWarning = left <= warningTime;
    const ahead = this.beeps.filter((moment) => left > moment);
    if (ahead.length < this.beeps.length) this.play(SoundId.TimerEnding);
    this.beeps = ahead;
  }

  private end(at: number): void {
    if (this.hasSides && this.side === "left") {
      this.play(this.options.timer ? SoundId.TimerEnds : SoundId.Click);
      this.turn(at);
      return;
    }
    this.watch.stop();
    this.watch.reset();
    this.position = 0;
    this.isWarning = false;
    this.endedAt = at;
    const { done, ringSound, ringId = SoundId.TimerComplete, prep } = this.options;
    const goesOn = done();
    if (ringSound) this.play(goesOn ? (prep ? SoundId.TimerEnds : SoundId.TimerComplete) : ringId);
    this.changed();
  }

  private turn(at: number): void {
    const { markHalf, timer, autoStart } = this.options;
    const isRunning = timer && autoStart === true;
    this.side = "right";
    this.startAt(isRunning ? lateBy(at) : 0, isRunning);
    markHalf?.();
  }

  private play(sound: SoundId): void {
    if (!this.options.mute && !this.isSilent) signal(sound);
  }
}
