import { abortWith } from "../support/timing/abortWith";
import { onLineBack } from "../support/timing/whenReachable";
import { isPassing } from "./isPassing";
import type { S3Settings } from "./S3UploadConfig";
import { StorageRefusal, type StorageReply, type StorageRequest, sendToStorage } from "./storageRequest";

type StoredObject = {
  name: string;
  content: Blob;
  /** Told about once a second which fraction of the bytes has left. */
  progress: (fraction: number) => void;
};

const longestPause = 300_000;
/** A request that was refused this often in a row won't be accepted any more. */
const mostRefusals = 5;

/**
 * Stores one object in parts. Whatever the network does, each part is repeated until it has arrived. An upload
 * that was given up can run again: parts that have arrived are not sent twice.
 */
export class MultipartUpload {
  private uploadId?: string;
  /** What the storage answered for each part that has arrived, by part number. */
  private readonly arrived = new Map<number, string>();
  private readonly bytesSent = new Map<number, number>();

  constructor(
    private readonly settings: S3Settings,
    private readonly object: StoredObject,
  ) {}

  async run(signal: AbortSignal): Promise<void> {
    // One part that fails for good stops the others.
    const stop = abortWith(signal);
    const report = () => this.object.progress(this.fractionSent());
    report();
    const reports = setInterval(report, 1000);
    try {
      this.uploadId ??= await this.initiate(stop.signal);
      await this.sendParts(stop.signal);
      await this.complete(stop.signal);
    } catch (failure) {
      stop.abort(failure);
      if (failure instanceof StorageRefusal && failure.reply.status === 404) this.forget();
      throw failure;
    } finally {
      clearInterval(reports);
      stop.abort();
    }
  }

  /** Has the storage drop the parts of an upload that nobody will finish. */
  async discard(): Promise<void> {
    if (!this.uploadId) return;
    const request: StorageRequest = {
      method: "DELETE",
      name: this.object.name,
      query: { uploadId: this.uploadId },
    };
    this.forget();
    await sendToStorage(this.settings, request, new AbortController().signal);
  }

  private forget() {
    this.uploadId = undefined;
    this.arrived.clear();
    this.bytesSent.clear();
  }

  private fractionSent(): number {
    const sent = [...this.bytesSent.values()].reduce((sum, bytes) => sum + bytes, 0);
    return Math.min(sent / Math.max(this.object.content.size, 1), 1);
  }

  private async initiate(signal: AbortSignal): Promise<string> {
    const contentType = this.object.content.type || "application/octet-stream";
    const reply = await this.request(
      { method: "POST", query: { uploads: "" }, headers: { "content-type": contentType } },
      signal,
    );
    const id = new DOMParser().parseFromString(reply.text, "text/xml").querySelector("UploadId")?.textContent;
    if (!id) throw new StorageRefusal(reply);
    return id;
  }

  private async sendParts(signal: AbortSignal): Promise<void> {
    const count = Math.max(Math.ceil(this.object.content.size / this.settings.partSize), 1);
    const missing = Array.from({ length: count }, (_, index) => index + 1).filter(
      (part) => !this.arrived.has(part),
    );
    const sendNext = async () => {
      for (let part = missing.shift(); part; part = missing.shift()) await this.sendPart(part, signal);
    };
    await Promise.all(Array.from({ length: this.settings.partsInFlight }, sendNext));
  }

  private async sendPart(part: number, signal: AbortSignal): Promise<void> {
    const start = (part - 1) * this.settings.partSize;
    const content = this.object.content.slice(start, start + this.settings.partSize);
    // Read once: what is sent must be what was digested, whatever happens to the file meanwhile.
    const body = new Blob([await content.arrayBuffer()]);
    const reply = await this.request(
      {
        method: "PUT",
        query: { partNumber: String(part), uploadId: this.uploadId! },
        headers: { "content-md5": await this.settings.contentMd5(body) },
        body,
        onSent: (bytes) => this.bytesSent.set(part, Math.min(bytes, body.size)),
      },
      signal,
    );
    if (!reply.etag) throw new StorageRefusal(reply);
    this.arrived.set(part, reply.etag);
    this.bytesSent.set(part, body.size);
  }

  private async complete(signal: AbortSignal): Promise<void> {
    const parts = [...this.arrived]
      .sort(([a], [b]) => a - b)
      .map(([part, etag]) => `<Part><PartNumber>${part}</PartNumber><ETag>${escapeXml(etag)}</ETag></Part>`);
    await this.request(
      {
        method: "POST",
        query: { uploadId: this.uploadId! },
        headers: { "content-type": "application/xml" },
        body: `<CompleteMultipartUpload>${parts.join("")}</CompleteMultipartUpload>`,
      },
      signal,
    );
  }

  /** Repeats the request, with growing pauses, until it is accepted. */
  private async request(request: Omit<StorageRequest, "name">, signal: AbortSignal): Promise<StorageReply> {
    for (let attempt = 0, refusals = 0; ; attempt++) {
      signal.throwIfAborted();
      try {
        return await sendToStorage(this.settings, { ...request, name: this.object.name }, signal);
      } catch (failure) {
        refusals = isPassing(failure) ? 0 : refusals + 1;
        if (signal.aborted || isFinal(failure) || refusals === mostRefusals) throw failure;
      }
      request.onSent?.(0);
      await pause(Math.min(1000 * 2 ** attempt, longestPause), signal);
    }
  }
}

/** The upload is gone, or the server won't sign for it. */
function isFinal(failure: unknown): boolean {
  return !(failure instanceof Error) || (failure instanceof StorageRefusal && failure.reply.status === 404);
}

function escapeXml(text: string): string {
  return text.replace(/&/g, "&amp;").replace(/</g, "&lt;");
}

/** Ends early when the line is back. */
function pause(milliseconds: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      stopFollowing();
      signal.removeEventListener("abort", end);
      resolve();
    };
    const timer = setTimeout(end, milliseconds);
    const stopFollowing = onLineBack(end);
    signal.addEventListener("abort", end);
    if (signal.aborted) end();
  });
}
