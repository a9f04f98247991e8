import { ensureGone } from "../../core/saving/ensure";
import { untilListed } from "../../core/support/timing/lateLists";
import { DeletedPackets } from "./DeletedPackets";
import { isUnnamed, type Packet } from "./Packet";
import type { PacketSource } from "./PacketService";

const pageSize = 100;
/** The clocks of devices are off by hours. */
const clockTolerance = 24 * 3_600_000;

/** Looks through a channel's messages from the newest back to those of a time, which can be a device's. */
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
    after = (page.packets.at(-1)?.time ?? 0) < since - clockTolerance ? undefined : page.cursor;
  } while (after);
}

/** Deletes a message for everybody. Rejects only when it is still there. */
export async function deletePacket(
  source: PacketSource,
  channel: string,
  packet: Pick<Packet, "id" | "time" | "payload">,
): Promise<void> {
  const find = (isWanted: (packet: Packet) => boolean) =>
    untilListed(() => findPacket(source, channel, packet.time, isWanted), Boolean);
  const named = isUnnamed(packet) ? await find(({ key }) => key === packet.id) : packet;
  if (!named) throw new Error("Nobody knows yet under which id the message is stored");
  await ensureGone(
    () => source.deletePacket(named.id),
    async () => Boolean(await find(({ id }) => id === named.id)),
  );
  DeletedPackets.add(packet.id);
}
