import { type CalendarDay, dayOfWork, isUnderWay, todayHere } from "../../core/support/dates/calendarDay";
import { type Behavior, BehaviorRunner, type OnBehaviorEnd } from "./BehaviorRunner";
import { keepEntry, type SentEntry } from "./saveEntry";

/** What a behaviour of the form has done, and the entry that it made. */
type Done = { answers: string } & SentEntry;
export type SavedAnswers = Record<string, Done>;

type Run = {
  behavior: Behavior;
  /** All that the behaviour gets. */
  values: object;
  /** What of it was answered. */
  answers: object;
  onEnd: OnBehaviorEnd;
};

/**
 * One answer to a form, on the day on which somebody began it. People go back and forth in it until it is finished: each
 * behaviour of the form runs once, and what it has saved is changed when the answers are others.
 */
export class FormAnswer {
  /** Nothing was entered since it was saved. */
  private isSaved = false;
  private isFinished = false;

  constructor(
    readonly day: CalendarDay,
    /** Plain data, which a draft keeps over a reload. */
    readonly done: SavedAnswers = {},
    public usedAt = Date.now(),
  ) {}

  run(key: string, { behavior: given, values, answers: answered, onEnd }: Run): void {
    const behavior = { ...given, day: this.day };
    const answers = JSON.stringify(answered);
    const earlier = this.done[key];
    if (earlier?.answers === answers || (earlier && !earlier.itemId)) {
      onEnd();
    } else {
      const done: Done = Object.assign(earlier ?? {}, { answers });
      this.done[key] = done;
      if (behavior.behavior === "dispatch") keepEntry(done, behavior, values, onEnd);
      else BehaviorRunner.runBehavior(behavior, values, onEnd);
    }
  }

  /** All of it is saved. Where nobody can go back in it, what is entered from now on is another answer. */
  save({ isFinal }: { isFinal: boolean }): void {
    this.isSaved = true;
    this.isFinished = isFinal;
    this.usedAt = Date.now();
  }

  /** What is entered now belongs to it, or to the answer that begins with it. */
  next(): FormAnswer {
    const day = this.isSaved ? todayHere() : dayOfWork(this);
    // Who comes back hours after they have saved doesn't correct that any more.
    const isOver = this.isFinished || (this.isSaved && !isUnderWay(this));
    if (isOver || day !== this.day) return new FormAnswer(day);
    this.isSaved = false;
    this.usedAt = Date.now();
    return this;
  }

  /** What is saved now belongs to it, unless that is done: the same values on the next day are another answer. */
  toSave(): FormAnswer {
    const isOver = this.isFinished || (this.isSaved && dayOfWork(this) !== this.day);
    return isOver ? this.next() : this;
  }
}
