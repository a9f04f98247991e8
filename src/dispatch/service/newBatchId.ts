import { newUuid } from "../../core/support/records/ids";

const ownBatch = "save-";

/** Names what is created together where nothing else does. The server can be asked for it. */
export const newBatchId = (): string => ownBatch + newUuid();

export const isOwnBatch = (batchId?: string | null): boolean => batchId?.startsWith(ownBatch) ?? false;
