import { say } from "../../locales/say";
import { refusalReason } from "../server/Refusal";
import { Log } from "../support/Log";
import { chooseFiles } from "./chooseFiles";
import type { FileUpload } from "./FileUpload";
import { MediaCapture, type MediaFile } from "./MediaCapture";
import { shellFiles } from "./shellFiles";

/** What each step of an upload tells. `count` is the number of files under way. */
export interface UploadSteps {
  start: { count: number; total: number; id: string; file: File };
  /** `total` is the percentage of the slowest file. */
  progress: { count: number; total: number; complete: boolean; id: string };
  /** The file is stored; `id` is that of its attachment. */
  complete: { count: number; id: string };
  /** The file could not be stored. It has an id when its transfer had begun. `reason` is the server's. */
  fail: { count: number; total: number; id?: string; file: File; reason?: string };
}

type StepEvent = { [Step in keyof UploadSteps]: [step: Step, info: UploadSteps[Step]] }[keyof UploadSteps];
export type UploadListener = (...event: StepEvent) => void;

/** Picked files that wait for approval. While `isReading`, more are on their way: a film takes up to a minute. */
export type PendingFiles = { files: File[]; isReading?: boolean };

/** Those that the device still has. People are told of the others. */
async function readAll(paths: readonly string[]): Promise<File[]> {
  const results = await Promise.allSettled(paths.map((path) => shellFiles.fileAt(path)));
  const failed = paths.filter((_, index) => results[index]!.status === "rejected");
  if (failed.length > 0) {
    Log.error(`Failed on file ${failed.join(", ")}`);
    window.alert(say("file.not-read", "Failed processing file, please try again."));
  }
  return results.flatMap((result) => (result.status === "fulfilled" ? result.value : []));
}

/** Ties an upload to the pickers and drop zones of a screen, and counts what is under way. */
export class UploadCoordinator {
  private uploader?: FileUpload;
  private callback?: UploadListener;
  private approval?: (pending: PendingFiles) => void;
  private pending?: PendingFiles;
  /** One for each pick that is being read and still wanted. */
  private readonly readings = new Set<object>();
  /** The last percentage of each file under way, by attachment id. */
  private readonly files = new Map<string, number>();
  private count = 0;

  /** `onWaiting` hears at once of files whose transfer may start much later, when there is a network again. */
  attachUploader(upload: FileUpload, callback: UploadListener, onWaiting?: FileUpload["wait"]): void {
    this.uploader = upload;
    this.callback = callback;
    upload.wait = onWaiting;
    upload.start = (id, file) => {
      this.count += 1;
      this.files.set(id, 0);
      callback("start", { count: this.count, total: 0, id, file });
    };
    upload.progress = (id, percentage, complete) => {
      this.files.set(id, percentage);
      const total = this.total;
      if (complete) this.files.delete(id);
      callback("progress", { count: this.count, total, complete, id });
    };
    upload.notify = (id) => {
      this.count -= 1;
      callback("complete", { count: this.count, id });
    };
    upload.fail = (file, id, failure) => {
      if (id && this.files.delete(id)) this.count -= 1;
      const reason = refusalReason(failure);
      callback("fail", { count: this.count, total: this.total, id, file, reason });
    };
  }

  /** From now on, picked and dropped files wait until `startUpload`. */
  attachApproval(approval: (pending: PendingFiles) => void): void {
    this.approval = approval;
  }

  startUpload(): void {
    if (this.pending) this.uploader?.upload(this.pending.files);
    this.pending = undefined;
  }

  cancelUpload(): void {
    this.readings.clear();
    this.pending = undefined;
  }

  /** Goes on with a file that failed. */
  retry({ file, id }: UploadSteps["fail"]): void {
    this.uploader?.retry(file, id);
  }

  /** Gives up a file that failed, or is on its way. */
  discard({ file }: Pick<UploadSteps["fail"], "file">): void {
    this.uploader?.discard(file);
  }

  /** What the shell's pickers and recorders made is the page's own from here on. */
  processNativeFile = async (...paths: string[]): Promise<void> => {
    const reading = {};
    this.readings.add(reading);
    this.hold([]);
    const files = await readAll(paths);
    if (this.readings.delete(reading)) this.hold(files);
  };

  onDrop = (accepted: File[], _refused?: unknown, _event?: unknown): void => {
    if (accepted.length > 0) this.hold(accepted);
  };

  // Outside the native shell, the browser has ways of its own to all of them.
  library = (): void => {
    if (MediaCapture.hasLibrary) MediaCapture.takePhoto(this.processNativeFile);
    else void chooseFiles("image/*,video/*").then(this.onDrop);
  };
  camera = (): void => {
    if (MediaCapture.hasRecorders) MediaCapture.takePhotoCapture(this.processMedia);
    else void chooseFiles("image/*", "environment").then(this.onDrop);
  };
  video = (): void => {
    if (MediaCapture.hasRecorders) MediaCapture.recordVideo(this.processMedia);
    else void chooseFiles("video/*", "environment").then(this.onDrop);
  };
  audio = (): void => {
    if (MediaCapture.hasRecorders) MediaCapture.recordAudio(this.processMedia);
    else void chooseFiles("audio/*", "user").then(this.onDrop);
  };

  private processMedia = (media: MediaFile[]): void => {
    void this.processNativeFile(...media.map(({ fullPath }) => fullPath));
  };

  private hold(files: File[]): void {
    if (this.approval) {
      this.pending = { files, isReading: this.readings.size > 0 };
      this.approval(this.pending);
    } else if (this.callback && files.length > 0) {
      this.uploader?.upload(files);
    }
  }

  private get total(): number {
    return this.files.size === 0 ? 0 : Math.round(Math.min(...this.files.values()));
  }
}
