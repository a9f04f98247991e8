import { type CalendarDay, dayOfWork, todayHere } from "../../core/support/dates/calendarDay";
import { type Behavior, BehaviorRunner, type OnBehaviorEnd } from "./BehaviorRunner";
import { changeEntry, type SentEntry, saveEntry } from "./saveEntry";

/** Measured anew each time. */
const isTime = (name: string) => /^time(Page\d+|Total)?$/.test(name);
const answersOf = (values: object) =>
  JSON.stringify(Object.entries(values).filter(([name]) => !isTime(name)));

/** What a behaviour of the form has done, and the entry that it made: its id in the outbox, and on the server. */
type Done = { answers: string; itemId?: string; id?: string };
export type SavedAnswers = Record<string, Done>;

/**
 * One answer to a form, on the day on which somebody began it. People go back and forth in it until it is finished: each
 * behaviour of the form runs once, and what it has saved is changed when the answers are others.
 */
export class FormAnswer {
  private isFinished = false;

  constructor(
    readonly day: CalendarDay,
    /** Plain data, which a draft keeps over a reload. */
    readonly done: SavedAnswers = {},
    public usedAt = Date.now(),
  ) {}

  run(key: string, given: Behavior, values: object, onEnd: OnBehaviorEnd): void {
    const behavior = { ...given, day: this.day };
    const answers = answersOf(values);
    const earlier = this.done[key];
    if (earlier?.answers === answers || (earlier && !earlier.itemId)) {
      onEnd();
    } else if (earlier?.itemId) {
      const itemId = changeEntry(earlier as SentEntry, behavior, values, onEnd);
      this.done[key] = { ...earlier, answers, itemId };
    } else if (behavior.behavior === "dispatch") {
      const done: Done = { answers };
      this.done[key] = done;
      done.itemId = saveEntry(behavior, values, (outcome, reply) => {
        done.id = (reply as { id?: string } | undefined)?.id ?? done.id;
        onEnd(outcome, reply);
      });
    } else {
      this.done[key] = { answers };
      BehaviorRunner.runBehavior(behavior, values, onEnd);
    }
  }

  /** What is entered from now on is another answer. */
  finish(): void {
    this.isFinished = true;
  }

  /** What is entered now belongs to it, or to the answer that begins with it. A page of one day names that. */
  next(fixedDay?: CalendarDay): FormAnswer {
    const isSent = Object.keys(this.done).length > 0;
    const day = fixedDay ?? (isSent || this.isFinished ? todayHere() : dayOfWork(this));
    if (this.isFinished || day !== this.day) return new FormAnswer(day);
    this.usedAt = Date.now();
    return this;
  }
}
