import { FileUploadRegistry } from "./FileUploadRegistry";

const firstPause = 10_000;
const longestPause = 300_000;

export type StoredFile = {
  /** The attachment's id, once the file is stored. Rejects for a file that can't be read or isn't allowed. */
  attachmentId: Promise<string>;
  /** Tries a file that failed again at once. */
  retry(): void;
  discard(): void;
};

type Listener = {
  /** 0 to 100. */
  onProgress: (percentage: number) => void;
  /** It is tried again by itself, later each time: all of it can have to be sent anew. */
  onFailure: () => void;
};

/** Stores a file in an org for as long as it takes; what has arrived is not sent again. */
export function storeFile(file: File, orgId: string, { onProgress, onFailure }: Listener): StoredFile {
  const { signal } = FileUploadRegistry.session;
  const upload = FileUploadRegistry.createFileUpload();
  let begun: string | undefined;
  let pause = firstPause;
  let nextTry: ReturnType<typeof setTimeout> | undefined;
  const stopWaiting = () => {
    clearTimeout(nextTry);
    nextTry = undefined;
  };
  const retry = () => {
    const hasFailed = nextTry !== undefined;
    stopWaiting();
    if (hasFailed && !signal.aborted) upload.retry(file, begun);
  };
  const attachmentId = new Promise<string>((resolve, reject) => {
    upload.start = (id) => {
      begun = id;
    };
    upload.progress = (_id, percentage) => onProgress(percentage);
    upload.notify = resolve;
    upload.fail = (_file, id, failure) => {
      if (!id) return reject(failure);
      onFailure();
      nextTry = setTimeout(retry, pause);
      pause = Math.min(pause * 2, longestPause);
    };
    upload.upload([file], orgId);
  });
  return {
    attachmentId,
    retry,
    discard() {
      stopWaiting();
      upload.discard(file);
    },
  };
}
