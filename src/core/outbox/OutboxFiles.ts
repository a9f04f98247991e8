import { readPickedFile } from "../files/readPickedFile";
import { type StoredFile, storeFile } from "../files/storeFile";
import { AppContext } from "../server/AppContext";
import { instanceOf } from "../server/instanceOf";
import { refusalReason } from "../server/Refusal";
import { personForgotten, signedOut } from "../server/sessionEvents";
import { AppEvent } from "../support/events/AppEvent";
import { Log } from "../support/Log";
import { newUuid } from "../support/records/ids";
import { DeviceTable } from "../support/storage/DeviceTable";
import { UnfinishedStore } from "../unfinished/UnfinishedStore";

/** A picture, film or other file that somebody attached, from the moment on in which they picked it. */
export type OutboxFile = {
  /** A UUID; it stands for the attachment's id until there is one. */
  readonly id: string;
  readonly file: File;
  readonly orgId: string;
  /** Milliseconds since 1970. */
  readonly pickedAt: number;
  /** Where the page finds it on the device. */
  readonly address?: string;
  /** The attachment's id, once the file is stored. */
  readonly attachmentId?: string;
  /** How much of it is stored, 0 to 100. */
  readonly progress: number;
  /** It could not be stored so far. */
  readonly hasFailed?: boolean;
  /** It isn't tried again by itself: the server doesn't take it, or the device can't read it. */
  readonly isRefused?: boolean;
  /** Why the server doesn't take it, in its own words. */
  readonly reason?: string;
};

/** Without the file itself, once only the attachment that it has become is needed. */
type KeptFile = Omit<OutboxFile, "file"> & { readonly file?: File };

const day = 24 * 3_600_000;
/** What nobody sent in that time can belong to a draft that is gone. */
const longestWait = 30 * day;
/**
 * Milliseconds in which what has been sent shows the file from the device. On a weak line a picture is missed again by
 * whoever comes back to it; films take too much room.
 */
const afterglow = ({ type }: File) => (type.startsWith("image/") ? 10 : 1) * 60_000;

const isReadable = (file: File): Promise<boolean> =>
  readPickedFile(file).then(
    () => true,
    () => false,
  );

/** Keeps picked files over reloads and lost lines, and stores each of them once, whatever it goes with. */
export class OutboxFiles {
  private readonly table = new DeviceTable<KeptFile>("files");
  private readonly files = new Map<string, OutboxFile>();
  private readonly uploads = new Map<string, StoredFile>();
  /** The attachments that files have become which nothing here needs any more. */
  private readonly stored = new Map<string, string>();
  /** Those of the last minutes, which the page still finds on the device. */
  private readonly sent = new Set<OutboxFile>();
  private readonly news = new AppEvent<OutboxFile>("outbox files");

  static get Instance(): OutboxFiles {
    return instanceOf(OutboxFiles);
  }

  /** Files with one `pickedAt` were chosen together. */
  add(file: File, pickedAt = Date.now()): OutboxFile {
    const picked = { id: newUuid(), file, orgId: AppContext.orgId, pickedAt, progress: 0 };
    this.table.put(picked);
    return this.take(picked);
  }

  /** From then on, all that was picked until now outlives the page: a film takes a while. */
  whenKept(): Promise<void> {
    return this.table.whenKept();
  }

  find(id: string): OutboxFile | undefined {
    return this.files.get(id);
  }

  /** The file as it lies on the device, also by its attachment's id, until some minutes after it was sent. */
  onDevice(id?: string | null): OutboxFile | undefined {
    if (!id) return undefined;
    return [...this.files.values(), ...this.sent].find((file) => file.id === id || file.attachmentId === id);
  }

  /** The attachment of a file that was sent, or isn't needed here for other reasons. */
  storedAs(id: string): string | undefined {
    return this.stored.get(id);
  }

  /** The same value, in which those of the files that are stored have their attachments' ids. */
  withStored<Value>(ids: readonly string[], value: Value): Value {
    const named = (json: string, id: string) => json.replaceAll(id, this.storedAs(id) ?? id);
    return JSON.parse(ids.reduce(named, JSON.stringify(value)));
  }

  /** Those of an earlier run, or of another window. What the device no longer has is missing. */
  async load(ids: readonly string[]): Promise<OutboxFile[]> {
    const found = await Promise.all(ids.map((id) => this.find(id) ?? this.table.find(id)));
    return found.flatMap((kept) => {
      if (!kept) return [];
      const { file } = kept;
      if (file) return this.find(kept.id) ?? this.take({ ...kept, file });
      this.stored.set(kept.id, kept.attachmentId!);
      return [];
    });
  }

  /** Hears of each change of a file. Answers with the way to stop. */
  readonly listen = (listener: (file: OutboxFile) => void): (() => void) => this.news.listen(listener);

  retry(id: string): void {
    if (!this.find(id)?.hasFailed) return;
    const file = this.change(id, { hasFailed: false, isRefused: false, reason: undefined });
    this.uploads.get(id)?.retry();
    if (file) this.store(file);
  }

  /** It is sent, or not wanted any more. */
  drop(id: string): void {
    const picked = this.find(id);
    const { address, attachmentId } = picked ?? {};
    this.uploads.get(id)?.discard();
    this.files.delete(id);
    // A full device takes nothing new before.
    this.table.delete(id);
    if (picked && attachmentId) {
      this.stored.set(id, attachmentId);
      // A draft, or an item of another window, can name it still, also after a reload.
      this.table.put({ ...picked, address: undefined, file: undefined });
      this.sent.add(picked);
    }
    if (!picked || !address) return;
    setTimeout(() => {
      URL.revokeObjectURL(address);
      this.sent.delete(picked);
    }, afterglow(picked.file));
  }

  /** Drops what nothing on this device leads to any more: neither an item nor a draft. */
  async tidy(inUse: readonly string[]): Promise<void> {
    const isOld = ({ pickedAt }: KeptFile) => pickedAt < Date.now() - longestWait;
    const old = (await this.table.read()).filter(isOld);
    // Long documents can be among them.
    const drafts = old.length > 0 ? JSON.stringify(UnfinishedStore.Instance.list()) : "";
    for (const { id } of old) if (!inUse.includes(id) && !drafts.includes(id)) this.table.delete(id);
  }

  clear(): void {
    for (const { address } of [...this.files.values(), ...this.sent]) {
      if (address) URL.revokeObjectURL(address);
    }
    this.files.clear();
    this.uploads.clear();
    this.stored.clear();
    this.sent.clear();
  }

  forget(): void {
    this.table.clear();
  }

  private take(kept: OutboxFile): OutboxFile {
    const file = { ...kept, address: URL.createObjectURL?.(kept.file) };
    this.files.set(file.id, file);
    this.store(file);
    return file;
  }

  private store({ id, file, orgId, attachmentId }: OutboxFile): void {
    if (attachmentId || this.uploads.has(id)) return;
    const fail = async (changes?: Partial<OutboxFile>) => {
      if (await this.takeCopy(id, file)) return;
      this.change(id, { hasFailed: true, reason: undefined, ...changes });
    };
    const upload = storeFile(file, orgId, {
      onProgress: (progress) => this.change(id, { progress, hasFailed: false }),
      onFailure: () => fail(),
    });
    this.uploads.set(id, upload);
    upload.attachmentId.then(
      (stored) => {
        this.uploads.delete(id);
        const changed = this.change(id, { attachmentId: stored, hasFailed: false });
        if (changed) this.table.put({ ...changed, address: undefined });
      },
      (failure) => {
        Log.error(failure);
        this.uploads.delete(id);
        void fail({ isRefused: true, reason: refusalReason(failure) });
      },
    );
  }

  /** Where a file's source has gone, as with a memory card, the copy that the device has goes instead. */
  private async takeCopy(id: string, lost: File): Promise<boolean> {
    if (await isReadable(lost)) return false;
    const kept = await this.table.find(id);
    const copyOf = kept?.file;
    if (!copyOf || this.find(id)?.file !== lost || !(await isReadable(copyOf))) return false;
    this.uploads.get(id)?.discard();
    this.uploads.delete(id);
    const copy = this.change(id, {
      file: copyOf,
      address: URL.createObjectURL?.(copyOf),
      hasFailed: false,
    });
    if (copy) this.store(copy);
    return true;
  }

  private change(id: string, changes: Partial<OutboxFile>): OutboxFile | undefined {
    const before = this.find(id);
    if (!before) return undefined;
    const file = { ...before, ...changes };
    this.files.set(id, file);
    this.news.send(file);
    return file;
  }
}

signedOut.listen(() => OutboxFiles.Instance.clear());
personForgotten.listen(() => OutboxFiles.Instance.forget());
