import { asElapsed } from "../../core/support/dates/minutesOfDay";
import { steadyTimeout } from "../../core/support/timing/steadyTimeout";

const tickTime = 80;
const heardTickTime = 100;

/**
 * The timer behind timed tasks. It reports on its ticks, so reports come a multiple of 80 ms apart, and it ticks only
 * for those who want reports: every open page has one.
 */
export class Stopwatch {
  /** Milliseconds of the runs before the current one. */
  total = 0;
  /** When the current run started. */
  timer = 0;
  cancelTick = () => {};
  running = false;
  lastCheckpoint = 0;
  checkpoint?: number;
  fn?: (elapsed: number, text: string) => void;
  microLastCheckpoint = 0;
  microCheckpoint?: number;
  microFn?: (elapsed: number) => void;

  /** `isHeard`: ticks on each full second, also while the page is hidden. */
  constructor(private readonly isHeard = false) {}

  /** "01:01"; hours only when there are any. */
  static render(ms: number): string {
    return asElapsed(Math.ceil(ms / 1000));
  }

  /** Milliseconds of all runs. */
  get elapsed(): number {
    return this.running ? this.total + Date.now() - this.timer : this.total;
  }

  get isRunning(): boolean {
    return this.running;
  }

  start(): void {
    if (this.running) return;
    this.timer = Date.now();
    this.running = true;
    this.tick();
    this.fn?.(this.elapsed, this.display());
  }

  stop(): void {
    this.total = this.elapsed;
    this.running = false;
    this.cancelTick();
  }

  toggle(): void {
    if (this.running) this.stop();
    else this.start();
    this.fn?.(this.elapsed, this.display());
  }

  /** A running stopwatch keeps running, and counts from the start of the current run. */
  reset(from = 0): void {
    this.total = from;
  }

  restart(): void {
    this.stop();
    this.reset();
    setTimeout(() => this.start());
  }

  hook(ms: number, fn: (elapsed: number, text: string) => void): void {
    this.checkpoint = ms;
    this.fn = fn;
    this.lastCheckpoint = this.timer;
    this.goOn();
  }

  micro(ms: number, fn: (elapsed: number) => void): void {
    this.microCheckpoint = ms;
    this.microFn = fn;
    this.microLastCheckpoint = this.timer;
    this.goOn();
  }

  unhook(): void {
    this.checkpoint = undefined;
    this.fn = undefined;
    this.stop();
  }

  display(): string {
    return Stopwatch.render(this.elapsed);
  }

  asSeconds(): number | undefined {
    return this.elapsed === 0 ? undefined : Math.round(this.elapsed / 1000);
  }

  private tick = (): void => {
    const now = Date.now();
    if (this.checkpoint !== undefined && now - this.lastCheckpoint > this.checkpoint) {
      this.lastCheckpoint = now;
      this.fn?.(this.elapsed, this.display());
    }
    if (this.microCheckpoint !== undefined && now - this.microLastCheckpoint > this.microCheckpoint) {
      this.microLastCheckpoint = now;
      this.microFn?.(this.elapsed);
    }
    this.goOn();
  };

  /** A callback may have stopped or restarted the watch. */
  private goOn(): void {
    this.cancelTick();
    if (!this.running || !(this.fn || this.microFn)) return;
    this.cancelTick = this.isHeard
      ? steadyTimeout(this.tick, heardTickTime + 1 - (this.elapsed % heardTickTime))
      : pageTimeout(this.tick, tickTime);
  }
}

function pageTimeout(done: () => void, ms: number): () => void {
  const timeout = setTimeout(done, ms);
  return () => clearTimeout(timeout);
}
