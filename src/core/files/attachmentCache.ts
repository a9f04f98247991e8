import { LRUCache } from "lru-cache";
import { signedOut } from "../server/sessionEvents";
import type { AttachmentRecord } from "./AttachmentModel";

const newCache = () => new LRUCache<string, AttachmentRecord>({ max: 512 });

/** The attachments read last, by id, for all screens. Whoever signs in next gets another cache. */
export let attachmentCache = newCache();

signedOut.listen(() => {
  attachmentCache = newCache();
});
