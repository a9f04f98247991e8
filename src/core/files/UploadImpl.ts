import { Log } from "../support/Log";
import { nextId } from "../support/records/ids";
import { processFileName } from "../support/texts/texts";
import type { UploadGrant } from "./AttachmentModel";
import type { FileUpload } from "./FileUpload";
import { isPassing } from "./isPassing";
import type { MultipartUpload } from "./MultipartUpload";
import { S3UploadConfig } from "./S3UploadConfig";
import { StorageRefusal } from "./storageRequest";
import { UploadSigner } from "./UploadSigner";

/** The transfer of one file to the storage. */
export class UploadImpl {
  readonly id = `UploadImpl${nextId()}`;
  private job!: { file: File; blob: Blob; owner: FileUpload; grant: UploadGrant };
  private transfer?: MultipartUpload;
  /** The storage, or the server that signs for it, takes no more under this grant. */
  isRefused = false;

  get attachmentId(): string {
    return this.job.grant.id;
  }

  /** As it was picked. */
  get file(): File {
    return this.job.file;
  }

  get org(): string {
    return this.job.grant.org;
  }

  start(file: File, blob: Blob, owner: FileUpload, grant: UploadGrant, signal: AbortSignal): Promise<void> {
    this.job = { file, blob, owner, grant };
    return this.run(signal);
  }

  /** Also goes on with a transfer that failed; what has arrived is not sent again. */
  async run(signal: AbortSignal): Promise<void> {
    const { file, owner, grant } = this.job;
    const content = this.fileFromBlob();
    owner.start?.(grant.id, content);
    try {
      this.transfer ??= await this.prepare(content);
      await this.transfer.run(signal);
      await owner.markComplete(grant, signal);
    } catch (failure) {
      if (signal.aborted) return;
      // An upload that the storage has forgotten can begin again.
      this.isRefused = !isPassing(failure) && (failure as { statusCode?: number }).statusCode !== 404;
      Log.error(
        `Upload error (${failure instanceof StorageRefusal ? "progress" : "add"}) ${Log.text(failure)}`,
      );
      owner.fail?.(file, grant.id);
      return;
    }
    owner.notify?.(grant.id);
    owner.progress?.(grant.id, 100, true);
    owner.freeUploadImpl(this.id);
    Log.info(`Upload success ${this.objectName}`);
  }

  async discard(): Promise<void> {
    await this.transfer?.discard();
  }

  /** The shell puts a class of its own in the place of `File`, so a blob gets the name and the time by hand. */
  fileFromBlob(): File {
    const { file, blob } = this.job;
    return Object.defineProperties(blob.slice(0, blob.size, blob.type), {
      name: { value: processFileName(file.name) },
      lastModified: { value: file.lastModified ?? Date.now() },
    }) as File;
  }

  private get objectName(): string {
    const { file, grant } = this.job;
    return `${grant.key}/${processFileName(file.name)}`;
  }

  private async prepare(content: Blob): Promise<MultipartUpload> {
    const { MultipartUpload } = await import("./MultipartUpload");
    const { owner, grant } = this.job;
    const { id, awsKey, bucket, region } = grant;
    const settings = S3UploadConfig.config(awsKey, bucket, region, (dateStamp, stringToSign) =>
      UploadSigner.signRequest(grant, dateStamp, stringToSign),
    );
    return new MultipartUpload(settings, {
      name: this.objectName,
      content,
      progress: (fraction) => owner.progress?.(id, 100 * fraction, false),
    });
  }
}
