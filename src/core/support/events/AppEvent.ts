import { Log } from "../Log";

type Listener<T> = (value: T) => unknown;

/** Something that happens, for layers above to hear of. Listeners run in the order in which they joined. */
export class AppEvent<T = void> {
  private readonly listeners: Listener<T>[] = [];

  constructor(private readonly name: string) {}

  /** Answers with the function that leaves the event again. */
  listen(listener: Listener<T>): () => void {
    this.listeners.push(listener);
    return () => {
      const at = this.listeners.indexOf(listener);
      if (at >= 0) this.listeners.splice(at, 1);
    };
  }

  /** A listener that fails is logged and keeps none of the others from its turn. */
  send(value: T): void {
    for (const listener of [...this.listeners]) {
      try {
        const outcome = listener(value);
        if (outcome instanceof Promise) outcome.catch((failure) => this.report(failure));
      } catch (failure) {
        this.report(failure);
      }
    }
  }

  private report(failure: unknown): void {
    Log.error(`${this.name}: ${Log.text(failure)}`);
  }
}
