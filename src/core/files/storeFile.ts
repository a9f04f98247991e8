import { FileUploadRegistry } from "./FileUploadRegistry";

const firstPause = 10_000;
const longestPause = 300_000;

export type StoredFile = {
  /** The attachment's id, once the file is stored. Rejects for a file that can't be read or isn't allowed. */
  attachmentId: Promise<string>;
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
  let isWanted = true;
  let pause = firstPause;
  const attachmentId = new Promise<string>((resolve, reject) => {
    upload.start = (id) => {
      begun = id;
    };
    upload.progress = (_id, percentage) => onProgress(percentage);
    upload.notify = resolve;
    upload.fail = (_file, id, failure) => {
      if (!id) return reject(failure);
      onFailure();
      setTimeout(() => {
        if (isWanted && !signal.aborted) upload.retry(file, id);
      }, pause);
      pause = Math.min(pause * 2, longestPause);
    };
    upload.upload([file], orgId);
  });
  return {
    attachmentId,
    discard() {
      isWanted = false;
      upload.discard(file, begun);
    },
  };
}
