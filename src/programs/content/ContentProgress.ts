import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import { Util } from "../../core/support/Util";

export type ContentStatusRecord = {
  contentId?: string;
  contentSchema?: string;
  contentHandle?: string;
  step: number;
  /** Seconds that the task took so far. */
  seconds?: number;
  /** Several people can use one device. */
  userId?: string;
};

type Place = { userId?: string; step: string; place: object };

/** How far a member came in one task on one day. It outlives a reload and a call in the middle. */
export class ContentProgress {
  constructor(
    private readonly contentId: string,
    private readonly handle: string,
    private readonly date: Date | undefined,
  ) {}

  static buildKey(handle: string, schema?: string, date?: Date): string {
    if (!schema || !date) return "INVALID";
    return [StorageKeys.contentStatus, handle, schema, machineFormat(date)].join(":");
  }

  load(schema: string): ContentStatusRecord | undefined {
    const record = read<ContentStatusRecord>(this.key(schema));
    return record?.contentId === this.contentId && record.step > 0 ? record : undefined;
  }

  save(schema: string, step: number, seconds?: number): void {
    const { contentId, handle: contentHandle } = this;
    write(this.key(schema), { contentId, contentSchema: schema, contentHandle, step, seconds });
  }

  /** Where the member stood within a step: the set of an exercise, the time of a meditation. */
  loadPlace<Kept extends object>(step: string): Kept | undefined {
    const kept = read<Place>(this.key("place"));
    return kept?.step === `${this.contentId} ${step}` ? (kept.place as Kept) : undefined;
  }

  savePlace(step: string, place: object): void {
    write(this.key("place"), { step: `${this.contentId} ${step}`, place });
  }

  clearPlace(): void {
    LocalStore.Instance.removeOrgObject(this.key("place"));
  }

  clear(schema: string): void {
    LocalStore.Instance.removeOrgObject(this.key(schema));
    this.clearPlace();
  }

  private key(schema: string): string {
    return ContentProgress.buildKey(this.handle, schema, this.date ?? new Date());
  }
}

function read<Kept extends { userId?: string }>(key: string): Kept | undefined {
  const kept = Util.safeParse<Kept | undefined>(LocalStore.Instance.getOrgItem(key));
  return kept && (!kept.userId || kept.userId === AppContext.userId) ? kept : undefined;
}

const write = (key: string, record: object): void =>
  LocalStore.Instance.setOrgItem(key, JSON.stringify({ ...record, userId: AppContext.userId }));
