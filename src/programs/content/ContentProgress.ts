import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import { Util } from "../../core/support/Util";
import type { ContentPlace } from "./ContentPlace";
import type { ContentResult } from "./contentResult";
import type { ContentRun } from "./contentRun";

export type ContentStatusRecord = Pick<ContentRun, "step" | "selected" | "choice"> & {
  contentId?: string;
  contentSchema?: string;
  contentHandle?: string;
  /** Seconds that the task took so far. */
  seconds?: number;
  /** Several people can use one device. */
  userId?: string;
};

type Place = { userId?: string; step: string; place: object };
type Result = { userId?: string; values: ContentResult };

/** How far a member came in one task on one day. It outlives a reload and a call in the middle. */
export class ContentProgress {
  private readonly owner = currentOwner();
  private readonly day: Date;

  constructor(private readonly task: ContentPlace) {
    this.day = task.date ?? new Date();
  }

  static buildKey(handle: string, schema?: string, date?: Date): string {
    if (!schema || !date) return "INVALID";
    return [StorageKeys.contentStatus, handle, schema, machineFormat(date)].join(":");
  }

  /** A task without a day begins anew each time. */
  load(schema: string): ContentStatusRecord | undefined {
    const record = this.task.date && read<ContentStatusRecord>(this.key(schema));
    return record?.contentId === this.task.id && record.step > 0 ? record : undefined;
  }

  save({ schema, step, selected, choice }: ContentRun, seconds?: number): void {
    const { id: contentId, handle: contentHandle } = this.task;
    const status = { contentId, contentSchema: schema, contentHandle, step, seconds, selected, choice };
    this.write(schema, status);
  }

  /** What is to be written down of a task that is done. */
  loadResult(): ContentResult | undefined {
    const { id, program, tracker } = this.task;
    const values = read<Result>(this.key("result"))?.values;
    const isOfTask =
      values?.contentId === id && values.contentProgram === program && values.contentTracker === tracker;
    return isOfTask ? values : undefined;
  }

  saveResult(values: ContentResult): void {
    this.write("result", { values });
  }

  /** Where the member stood within a step: the set of an exercise, the time of a meditation. */
  loadPlace<Kept extends object>(step: string): Kept | undefined {
    const kept = read<Place>(this.key("place"));
    return kept?.step === `${this.task.id} ${step}` ? (kept.place as Kept) : undefined;
  }

  savePlace(step: string, place: object): void {
    this.write("place", { step: `${this.task.id} ${step}`, place });
  }

  clearPlace(): void {
    this.remove("place");
  }

  clear(schema: string): void {
    for (const part of [schema, "result", "place"]) this.remove(part);
  }

  private write(schema: string, record: object): void {
    const text = JSON.stringify({ ...record, userId: AppContext.userId });
    if (this.isOwn) LocalStore.Instance.setOrgItem(this.key(schema), text);
  }

  private remove(schema: string): void {
    if (this.isOwn) LocalStore.Instance.removeOrgObject(this.key(schema));
  }

  /** A task can leave the screen after its member has signed out or gone to another org. */
  private get isOwn(): boolean {
    return this.owner === currentOwner();
  }

  private key(schema: string): string {
    return ContentProgress.buildKey(this.task.handle!, schema, this.day);
  }
}

const currentOwner = () => `${AppContext.orgId} ${AppContext.userId}`;

function read<Kept extends { userId?: string }>(key: string): Kept | undefined {
  const kept = Util.safeParse<Kept | undefined>(LocalStore.Instance.getOrgItem(key));
  return kept && (!kept.userId || kept.userId === AppContext.userId) ? kept : undefined;
}
