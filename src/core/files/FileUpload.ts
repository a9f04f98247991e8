import { Refusal } from "../server/Refusal";
import { Log } from "../support/Log";
import { nextId } from "../support/records/ids";
import { processFileName } from "../support/texts/texts";
import { AttachmentModel, type GrantRequest, type UploadGrant } from "./AttachmentModel";
import type { FileUploadRegistry } from "./FileUploadRegistry";
import { isPassing } from "./isPassing";
import { readPickedFile } from "./readPickedFile";
import type { UploadImpl } from "./UploadImpl";

const pauseBetweenTries = 2000;

function wait(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

/** Whether the server itself said no: to ask again can't help. */
function isRefused(failure: unknown): boolean {
  const { statusCode = 0 } = failure as { statusCode?: number };
  return failure instanceof Refusal || (statusCode >= 400 && !isPassing(failure));
}

/**
 * One screen's way to store files. The id that its callbacks get is that of the new attachment. Files that are
 * given together travel side by side, each for itself.
 */
export class FileUpload {
  readonly uploadId = `fileUpload${nextId()}`;
  /** So many files wait for leave to be stored. */
  wait?: (count: number) => void;
  /** A transfer begins, or goes on after a failure. */
  start?: (attachmentId: string, file: File) => void;
  progress?: (attachmentId: string, percentage: number, isComplete: boolean) => void;
  /** The file is stored. */
  notify?: (attachmentId: string) => void;
  /** The file could not be stored. Without an id, its transfer had not begun; then `failure` says why. */
  fail?: (file: File, attachmentId?: string, failure?: unknown) => void;

  private readonly model = new AttachmentModel();
  private transfers: UploadImpl[] = [];

  constructor(private readonly registry: typeof FileUploadRegistry) {}

  upload(files: readonly File[], org = this.model.org): void {
    this.wait?.(files.length);
    for (const file of files) {
      void this.loadFile(file, {
        org,
        fileName: this.processFile(file.name),
        contentLength: file.size,
        contentType: file.type,
      });
    }
  }

  processFile(name: string): string {
    return processFileName(name);
  }

  async loadFile(file: File, request: GrantRequest): Promise<void> {
    const { signal } = this.registry.session;
    let transfer: UploadImpl;
    let content: Blob;
    let grant: UploadGrant;
    try {
      content = await readPickedFile(file);
      grant = await this.requestGrant(request, signal);
      transfer = this.registry.createUploadImpl();
    } catch (failure) {
      if (signal.aborted) return;
      Log.error(`Upload error (add) ${Log.text(failure)}`);
      this.fail?.(file, undefined, failure);
      return;
    }
    this.transfers.push(transfer);
    await transfer.start(file, content, this, grant, signal);
  }

  /** Goes on with a file that failed. */
  retry(file: File, attachmentId?: string): void {
    const failed = this.transfers.find((transfer) => transfer.attachmentId === attachmentId);
    if (failed) void failed.run(this.registry.session.signal);
    else this.upload([file]);
  }

  /** Forgets a file that failed, here and in the storage. */
  discard(attachmentId?: string): void {
    const failed = this.transfers.find((transfer) => transfer.attachmentId === attachmentId);
    if (!failed) return;
    failed.discard().catch((failure) => Log.info(`Upload not discarded: ${Log.text(failure)}`));
    this.freeUploadImpl(failed.id);
  }

  /** Others see the file only once the server knows that it is stored, so a lost network may delay this a while. */
  async markComplete(grant: UploadGrant, signal: AbortSignal): Promise<void> {
    for (let attempt = 1; attempt <= 10 && !signal.aborted; attempt++) {
      try {
        await this.model.updateStatus(grant, "complete");
        return;
      } catch {
        await wait(pauseBetweenTries * attempt);
      }
    }
  }

  freeUploadImpl(transferId: string): void {
    this.transfers = this.transfers.filter((transfer) => transfer.id !== transferId);
    if (this.transfers.length === 0) this.registry.freeFileUpload(this.uploadId);
  }

  /** A phone without a network asks until it has one again, and a server that is ill until it is well. */
  private async requestGrant(request: GrantRequest, signal: AbortSignal): Promise<UploadGrant> {
    for (;;) {
      const reply = await this.model.getGrant(request).catch((failure) => {
        if (isRefused(failure)) throw failure;
      });
      signal.throwIfAborted();
      if (reply) return this.model.processGrant(reply, request.org);
      Log.info("grant failed, trying again in 2 seconds");
      await wait(pauseBetweenTries);
      signal.throwIfAborted();
    }
  }
}
