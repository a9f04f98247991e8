import { LRUCache } from "lru-cache";
import { signedOut } from "../server/sessionEvents";
import type { AttachmentRecord } from "./AttachmentModel";

/** The attachments read last, by id, for all screens. */
export const attachmentCache = new LRUCache<string, AttachmentRecord>({ max: 512 });

signedOut.listen(() => attachmentCache.clear());
