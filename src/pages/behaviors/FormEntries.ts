import { type Behavior, BehaviorRunner, type OnBehaviorEnd } from "./BehaviorRunner";
import { changeEntry, saveEntry } from "./saveEntry";

/** Measured anew each time. */
const isTime = (name: string) => /^time(Page\d+|Total)?$/.test(name);
const answersOf = (values: object) =>
  JSON.stringify(Object.entries(values).filter(([name]) => !isTime(name)));

/**
 * What an opened form has done. People go back and forth in it: each of its behaviours runs once, and what it has saved
 * is changed when the answers are others.
 */
export class FormEntries {
  private readonly done = new Map<string, { answers: string; itemId?: string }>();

  run(key: string, behavior: Behavior, values: object, onEnd: OnBehaviorEnd): void {
    const answers = answersOf(values);
    const earlier = this.done.get(key);
    if (earlier?.answers === answers || (earlier && !earlier.itemId)) {
      onEnd();
    } else if (earlier?.itemId) {
      this.done.set(key, { answers, itemId: changeEntry(earlier.itemId, behavior, values, onEnd) });
    } else if (behavior.behavior === "dispatch") {
      this.done.set(key, { answers, itemId: saveEntry(behavior, values, onEnd) });
    } else {
      this.done.set(key, { answers });
      BehaviorRunner.runBehavior(behavior, values, onEnd);
    }
  }
}
