import { AttachmentFetchQueue } from "./AttachmentFetchQueue";
import type { AttachmentRecord } from "./AttachmentModel";
import { attachmentCache } from "./attachmentCache";

/** An attachment, from the cache when it was read lately. Rejects when there is none. */
export function loadAttachment(id: string): Promise<AttachmentRecord> {
  // An answer that comes after sign-out ends with the cache of the person who asked.
  const cache = attachmentCache;
  return new Promise((resolve, reject) => {
    const known = cache.get(id);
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
        cache.set(record.id, record);
        resolve(record);
      },
      reject,
    );
  });
}
