import { asElapsed } from "../../core/support/minutesOfDay";

const tickTime = 80;

/** The timer behind timed tasks. It reports on its ticks, so reports come a multiple of 80 ms apart. */
export class Stopwatch {
  /** Milliseconds shown now. */
  elapsed = 0;
  /** Milliseconds of the runs before the current one. */
  total = 0;
  /** When the current run started. */
  timer = 0;
  handle?: ReturnType<typeof setTimeout>;
  running = false;
  lastCheckpoint = 0;
  checkpoint?: number;
  fn?: (elapsed: number, text: string) => void;
  microLastCheckpoint = 0;
  microCheckpoint?: number;
  microFn?: (elapsed: number) => void;

  /** "01:01"; hours only when there are any. */
  static render(ms: number): string {
    return asElapsed(Math.ceil(ms / 1000));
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
    this.running = false;
    clearTimeout(this.handle);
    this.total = this.elapsed;
  }

  toggle(): void {
    if (this.running) this.stop();
    else this.start();
    this.fn?.(this.elapsed, this.display());
  }

  /** A running stopwatch keeps running: its next tick counts from the start of the current run. */
  reset(from = 0): void {
    this.elapsed = from;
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
  }

  micro(ms: number, fn: (elapsed: number) => void): void {
    this.microCheckpoint = ms;
    this.microFn = fn;
    this.microLastCheckpoint = this.timer;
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
    this.elapsed = this.total + now - this.timer;
    if (this.checkpoint !== undefined && now - this.lastCheckpoint > this.checkpoint) {
      this.lastCheckpoint = now;
      this.fn?.(this.elapsed, this.display());
    }
    if (this.microCheckpoint !== undefined && now - this.microLastCheckpoint > this.microCheckpoint) {
      this.microLastCheckpoint = now;
      this.microFn?.(this.elapsed);
    }
    // A callback may have stopped or restarted the watch.
    clearTimeout(this.handle);
    if (this.running) this.handle = setTimeout(this.tick, tickTime);
  };
}
