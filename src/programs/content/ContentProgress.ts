import { machineFormat } from "../../core/support/dates/dates";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import type { ContentPlace } from "./ContentPlace";
import type { ContentResult } from "./contentResult";
import type { ContentRun } from "./contentRun";

export type ContentStatusRecord = Pick<ContentRun, "step" | "selected" | "choice"> & {
  contentId?: string;
  contentSchema?: string;
  contentHandle?: string;
  /** Seconds that the task took so far. */
  seconds?: number;
};

/** By the task's schemas, of which one can lead to another, and what all of them share. */
type Progress = {
  readonly [schema: string]: unknown;
  readonly result?: { values: ContentResult };
  readonly place?: { step: string; place: object };
};

/** How far a member came in one task on one day. It outlives a reload and a call in the middle. */
export class ContentProgress {
  private readonly work: UnfinishedWork<Progress>;
  /** Versions until 3.0 kept one for all tasks of a handle. */
  private readonly older: UnfinishedWork<Progress>;

  constructor(private readonly task: ContentPlace) {
    const { id, program, tracker, handle, date = new Date() } = task;
    const day = machineFormat(date);
    this.work = new UnfinishedWork("task", [id, program, tracker, handle, day].join(":"));
    this.older = new UnfinishedWork("task", `${handle}:${day}`);
  }

  /** A task without a day begins anew each time. */
  load(schema: string): ContentStatusRecord | undefined {
    const record = this.task.date && (this.kept[schema] as ContentStatusRecord | undefined);
    return record?.contentId === this.task.id && record.step > 0 ? record : undefined;
  }

  save({ schema, step, selected, choice, title }: ContentRun, seconds?: number): void {
    const { id: contentId, handle: contentHandle } = this.task;
    const status = { contentId, contentSchema: schema, contentHandle, step, seconds, selected, choice };
    // Who is back on the first screen has begun nothing.
    this.keep({ [schema]: step > 0 ? status : undefined }, title);
  }

  /** What is to be written down of a task that is done. */
  loadResult(): ContentResult | undefined {
    const { id, program, tracker } = this.task;
    const values = this.kept.result?.values;
    const isOfTask =
      values?.contentId === id && values.contentProgram === program && values.contentTracker === tracker;
    return isOfTask ? values : undefined;
  }

  saveResult(values: ContentResult): void {
    this.keep({ result: { values } });
  }

  /** Where the member stood within a step: the set of an exercise, the time of a meditation. */
  loadPlace<Kept extends object>(step: string): Kept | undefined {
    const { place } = this.kept;
    return place?.step === `${this.task.id} ${step}` ? (place.place as Kept) : undefined;
  }

  savePlace(step: string, place: object): void {
    this.keep({ place: { step: `${this.task.id} ${step}`, place } });
  }

  clearPlace(): void {
    this.keep({ place: undefined });
  }

  clear(schema: string): void {
    this.keep({ [schema]: undefined, result: undefined, place: undefined });
  }

  private get kept(): Progress {
    return (this.work.read() ?? this.older.read())?.content ?? {};
  }

  private keep(changes: Progress, title = this.work.read()?.name): void {
    const progress = { ...this.kept, ...changes };
    this.older.drop();
    if (Object.values(progress).some(Boolean)) this.work.keep(progress, title);
    else this.work.drop();
  }
}
