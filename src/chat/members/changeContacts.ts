import { Visit } from "../../core/server/Visit";
import { userFromDirect } from "../channels/ChannelDisplay";
import { ChannelSettingsService } from "../channels/ChannelSettingsService";
import { channelRecords } from "../channels/channelRecords";
import { markAllRead } from "../unread/markAllRead";
import { ReadPositionService } from "../unread/ReadPositionService";

/** Adds and removes contacts by their user ids, on all devices of the signed-in person. */
export async function changeContacts(additions: string[], removals: string[]): Promise<void> {
  const visit = Visit.now();
  const removed = removals.map(userFromDirect);
  // A message that waits to be read would bring them back.
  const change = markAllRead(removed).then(() =>
    visit.of(ChannelSettingsService.Instance).modifyList(additions, removals),
  );
  await channelRecords.save(removed, { isListed: false }, change);
  for (const channelId of removed)
    visit
      .of(ReadPositionService.Instance)
      .tellOtherDevices(channelId)
      .catch(() => {});
}
