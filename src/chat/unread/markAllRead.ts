import { aFewAtATime } from "../../core/support/timing/aFewAtATime";
import { channelRecords } from "../channels/channelRecords";
import { ReadPositionService } from "./ReadPositionService";
import { UnreadCounter } from "./UnreadCounter";

/** Marks any number of channels read. The lists change once. */
export function markAllRead(channelIds: readonly string[]): Promise<void> {
  const answers = aFewAtATime(channelIds, (id) => ReadPositionService.Instance.updateReadPosition(id));
  return channelRecords
    .save(channelIds, { unread: 0 }, answers)
    .finally(() => UnreadCounter.Instance.refreshOrgNumbers());
}
