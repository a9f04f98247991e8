import { worstLag } from "../../core/support/timing/lateLists";
import type { Packet } from "../transport/Packet";

/** Lists name a file only once the server has processed it. The live connection can have named it before. */
const saysTheSame = (shown: Packet, read: Packet) =>
  (shown.body || "") === (read.body || "") &&
  (!read.attachmentId || read.attachmentId === shown.attachmentId);

const idsOf = (packets: readonly Packet[]) => new Set(packets.map(({ id }) => id));

/**
 * Takes over what the server says of the newest messages. In that stretch the server is right: what it lacks was
 * deleted. All lists run from the newest message to the oldest; `now` is when the server was asked.
 */
export function mergeNewest(
  known: readonly Packet[],
  read: readonly Packet[],
  { isWhole, now }: { isWhole: boolean; now: number },
): readonly Packet[] {
  const ids = idsOf(read);
  const held = new Map(known.map((packet) => [packet.id, packet]));
  // What is on screen already is not drawn again, unless it says something else by now.
  const keep = (packet: Packet) => {
    const shown = held.get(packet.id);
    return shown && saysTheSame(shown, packet) ? shown : packet;
  };
  const others = known.filter(({ id }) => !ids.has(id));
  const newest = read[0]?.time ?? 0;
  const oldest = read.at(-1)?.time ?? 0;
  return [
    ...others.filter(({ time, receivedAt = 0 }) => time >= newest && now - receivedAt < worstLag),
    ...read.map(keep),
    ...(isWhole ? [] : others.filter(({ time }) => time <= oldest)),
  ];
}

export function appendOlder(known: readonly Packet[], read: readonly Packet[]): readonly Packet[] {
  const ids = idsOf(known);
  return [...known, ...read.filter(({ id }) => !ids.has(id))];
}

/** Puts a live message at its place in time, once. */
export function insertLive(known: readonly Packet[], packet: Packet): readonly Packet[] {
  if (known.some(({ id }) => id === packet.id)) return known;
  const older = known.findIndex(({ time }) => time <= packet.time);
  const place = older < 0 ? known.length : older;
  return [...known.slice(0, place), packet, ...known.slice(place)];
}
