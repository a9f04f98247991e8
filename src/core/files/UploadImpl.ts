import { nextId } from "../support/ids";
import { Log } from "../support/Log";
import { Util } from "../support/Util";
import type { UploadGrant } from "./AttachmentModel";
import type { FileUpload } from "./FileUpload";
import type { MultipartUpload } from "./MultipartUpload";
import { S3UploadConfig } from "./S3UploadConfig";
import { StorageRefusal } from "./storageRequest";
import { UploadSigner } from "./UploadSigner";

/** The transfer of one file to the storage. */
export class UploadImpl {
  readonly id = `UploadImpl${nextId()}`;
  private file!: File;
  private blob!: Blob;
  private owner!: FileUpload;
  private grant!: UploadGrant;
  private transfer?: MultipartUpload;

  get attachmentId(): string {
    return this.grant.id;
  }

  start(file: File, blob: Blob, owner: FileUpload, grant: UploadGrant, signal: AbortSignal): Promise<void> {
    Object.assign(this, { file, blob, owner, grant });
    return this.run(signal);
  }

  /** Also goes on with a transfer that failed; what has arrived is not sent again. */
  async run(signal: AbortSignal): Promise<void> {
    const { owner, grant } = this;
    const content = this.fileFromBlob();
    owner.start?.(grant.id, content);
    try {
      this.transfer ??= await this.prepare(content);
      await this.transfer.run(signal);
    } catch (failure) {
      if (signal.aborted) return;
      Log.error(
        `Upload error (${failure instanceof StorageRefusal ? "progress" : "add"}) ${Log.text(failure)}`,
      );
      owner.fail?.(this.file, grant.id);
      return;
    }
    void owner.markComplete(grant.id, signal);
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
    return Object.defineProperties(this.blob.slice(0, this.blob.size, this.blob.type), {
      name: { value: Util.processFileName(this.file.name) },
      lastModified: { value: this.file.lastModified ?? Date.now() },
    }) as File;
  }

  private get objectName(): string {
    return `${this.grant.key}/${Util.processFileName(this.file.name)}`;
  }

  private async prepare(content: Blob): Promise<MultipartUpload> {
    const { MultipartUpload } = await import("./MultipartUpload");
    const { id, awsKey, bucket, region } = this.grant;
    const settings = S3UploadConfig.config(awsKey, bucket, region, (dateStamp, stringToSign) =>
      UploadSigner.signRequest(id, dateStamp, stringToSign),
    );
    return new MultipartUpload(settings, {
      name: this.objectName,
      content,
      progress: (fraction) => this.owner.progress?.(id, 100 * fraction, false),
    });
  }
}
