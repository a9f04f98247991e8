import { isAnswered, meansNo, Refusal } from "../server/Refusal";
import { Log } from "../support/Log";
import { nextId } from "../support/records/ids";
import { processFileName } from "../support/texts/texts";
import { abortWith } from "../support/timing/abortWith";
import { AttachmentModel, type GrantRequest, type UploadGrant } from "./AttachmentModel";
import type { FileUploadRegistry } from "./FileUploadRegistry";
import { readPickedFile } from "./readPickedFile";
import type { UploadImpl } from "./UploadImpl";

const pauseBetweenTries = 2000;
const longestPause = 60_000;
/** A server can stumble. What it answers so often is its last word. */
const mostFailures = 4;

function wait(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

/** Whether the server itself said no: to ask again can't help. */
function isRefused(failure: unknown): boolean {
  const { statusCode = 0 } = failure as { statusCode?: number };
  return failure instanceof Refusal || meansNo(statusCode);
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
  /** Ends what is done for a file. */
  private readonly stops = new WeakMap<File, AbortController>();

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
    const signal = this.begin(file);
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

  /** Goes on with a file that failed. Where the leave to store it has ended, it gets a new one, and another id. */
  retry(file: File, attachmentId?: string): void {
    const failed = this.transfers.find((transfer) => transfer.attachmentId === attachmentId);
    if (failed && !failed.isRefused) {
      void failed.run(this.begin(file));
      return;
    }
    if (failed) this.discard(file);
    this.upload([file], failed?.org);
  }

  /** Forgets a file, here and in the storage, however far it has come. */
  discard(file: File): void {
    this.stops.get(file)?.abort();
    const transfer = this.transfers.find((each) => each.file === file);
    if (!transfer) return;
    transfer.discard().catch((failure) => Log.info(`Upload not discarded: ${Log.text(failure)}`));
    this.freeUploadImpl(transfer.id);
  }

  /**
   * Others see the file only once the server knows that it is stored. What goes with it waits for that, but not for a
   * server that always fails to note it.
   */
  markComplete(grant: UploadGrant, signal: AbortSignal): Promise<void> {
    return new Promise((goOn, stop) => {
      const tell = async () => {
        let failures = 0;
        for (let pause = pauseBetweenTries; ; pause = Math.min(pause * 2, longestPause)) {
          try {
            await this.model.updateStatus(grant, "complete");
            return;
          } catch (failure) {
            // The file is there nevertheless: to send it again would bring the same answer.
            if (isRefused(failure)) return Log.error(failure);
            // A gateway can speak for a server that starts anew: it gets minutes.
            if (isAnswered(failure)) failures += 2;
            else if ((failure as { statusCode?: number }).statusCode) failures += 1;
            if (failures >= 2 * mostFailures) goOn();
          }
          await wait(pause);
          signal.throwIfAborted();
        }
      };
      tell().then(goOn, stop);
    });
  }

  freeUploadImpl(transferId: string): void {
    this.transfers = this.transfers.filter((transfer) => transfer.id !== transferId);
    if (this.transfers.length === 0) this.registry.freeFileUpload(this.uploadId);
  }

  private begin(file: File): AbortSignal {
    const stop = abortWith(this.registry.session.signal);
    this.stops.set(file, stop);
    return stop.signal;
  }

  /** A phone without a network asks until it has one again, and a server that is ill until it is well. */
  private async requestGrant(request: GrantRequest, signal: AbortSignal): Promise<UploadGrant> {
    for (let refusals = 0; ; ) {
      const reply = await this.model.getGrant(request).catch((failure) => {
        if (isRefused(failure)) refusals += 1;
        if (refusals === mostFailures) throw failure;
      });
      signal.throwIfAborted();
      if (reply) return this.model.processGrant(reply, request.org);
      Log.info("grant failed, trying again in 2 seconds");
      await wait(pauseBetweenTries);
      signal.throwIfAborted();
    }
  }
}
