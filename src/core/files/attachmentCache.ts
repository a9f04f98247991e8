import { LRUCache } from "lru-cache";
import type { AttachmentRecord } from "./AttachmentModel";

/** The attachments read last, by id, for all screens. Sign-out clears it. */
export const attachmentCache = new LRUCache<string, AttachmentRecord>({ max: 512 });
