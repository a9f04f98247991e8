import { type StoredFile, storeFile } from "../files/storeFile";
import type { OutboxFile, OutboxItem } from "./OutboxItem";

type Listener = {
  onChange: (itemId: string, files: readonly OutboxFile[]) => void;
  onFailure: (itemId: string, failure: unknown) => void;
};

/** Stores the files of the outbox's items, each once. */
export class OutboxUploads {
  private readonly running = new Map<File, StoredFile>();

  constructor(
    private readonly find: (itemId: string) => OutboxItem | undefined,
    private readonly listener: Listener,
  ) {}

  start({ id, orgId, files }: OutboxItem): void {
    for (const { file, attachmentId } of files) {
      if (attachmentId || this.running.has(file)) continue;
      const upload = storeFile(file, orgId, (progress) => this.change(id, file, { progress }));
      this.running.set(file, upload);
      upload.attachmentId
        .then((stored) => this.change(id, file, { attachmentId: stored }))
        .catch((failure) => this.listener.onFailure(id, failure))
        .finally(() => this.running.delete(file));
    }
  }

  discard({ files }: OutboxItem): void {
    for (const { file } of files) this.running.get(file)?.discard();
  }

  private change(id: string, file: File, changes: Partial<OutboxFile>): void {
    const files = this.find(id)?.files.map((it) => (it.file === file ? { ...it, ...changes } : it));
    if (files) this.listener.onChange(id, files);
  }
}
