import { AttachmentFetchQueue } from "./AttachmentFetchQueue";
import type { AttachmentRecord } from "./AttachmentModel";
import { attachmentCache } from "./attachmentCache";

/** An attachment, from the cache when it was read lately. Rejects when there is none. */
export function loadAttachment(id: string): Promise<AttachmentRecord> {
  return new Promise((resolve, reject) => {
    const known = attachmentCache.get(id);
    if (known) {
      resolve(known);
      return;
    }
    AttachmentFetchQueue.load(
      id,
      ({ data }) => {
        const record = data?.attachment;
        if (!record?.id) {
          reject(new Error(`There is no attachment ${id}`));
          return;
        }
        // A film gets its address only once the platform has processed it.
        if (record.url) attachmentCache.set(record.id, record);
        resolve(record);
      },
      reject,
    );
  });
}
