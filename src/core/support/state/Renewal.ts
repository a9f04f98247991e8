import { whenReachable } from "../timing/whenReachable";

/**
 * Reads something anew whenever it may have changed: one reading at a time, one more for what was asked meanwhile, and
 * again by itself after a failure.
 */
export class Renewal {
  private running?: Promise<void>;
  private isDue = false;
  private isStopped = false;
  private failures = 0;
  private stopWaiting = () => {};

  /** `read` rejects when there was no answer. */
  constructor(private readonly read: () => Promise<unknown>) {}

  /** Ends when nothing more is due. */
  readonly start = (): Promise<void> => {
    this.stopWaiting();
    this.isStopped = false;
    this.isDue = true;
    this.running ??= this.run().finally(() => {
      this.running = undefined;
    });
    return this.running;
  };

  /** A reading that is under way ends, and nothing follows it. */
  stop(): void {
    this.stopWaiting();
    this.isStopped = true;
    this.isDue = false;
  }

  private async run(): Promise<void> {
    while (this.isDue) {
      this.isDue = false;
      try {
        await this.read();
        this.failures = 0;
      } catch {
        this.failures += 1;
        if (!this.isDue && !this.isStopped) this.stopWaiting = whenReachable(this.start, this.failures);
      }
    }
  }
}
