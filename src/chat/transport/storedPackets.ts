import { ensureGone } from "../../core/saving/ensure";
import { DeletedPackets } from "./DeletedPackets";
import type { Packet } from "./Packet";
import type { PacketSource } from "./PacketService";

const pageSize = 100;

/** Looks through a channel's messages from the newest back to those of a time. */
export async function findPacket(
  source: PacketSource,
  channel: string,
  since: number,
  isWanted: (packet: Packet) => boolean,
): Promise<Packet | undefined> {
  let after: string | undefined;
  do {
    const page = await source.page({ channel, count: pageSize, after });
    const found = page.packets.find(isWanted);
    if (found) return found;
    after = (page.packets.at(-1)?.time ?? 0) < since ? undefined : page.cursor;
  } while (after);
}

/** For what may have been stored just now: lists can hold it up to three seconds later. */
export async function whenListed<Found>(find: () => Promise<Found | undefined>): Promise<Found | undefined> {
  for (const pause of [0, 1000, 2000]) {
    await new Promise((resolve) => setTimeout(resolve, pause));
    const found = await find();
    if (found) return found;
  }
}

/** Deletes a message for everybody. Rejects only when it is still there. */
export async function deletePacket(
  source: PacketSource,
  channel: string,
  { id, time }: Pick<Packet, "id" | "time">,
): Promise<void> {
  const find = () => findPacket(source, channel, time, (packet) => packet.id === id);
  await ensureGone(
    () => source.deletePacket(id),
    async () => Boolean(await whenListed(find)),
  );
  DeletedPackets.add(id);
}
