import { nextId } from "../../core/support/ids";
import type { Packet } from "../transport/Packet";

/** Messages that are drawn, measured and left away together. */
export type MessageBlock = {
  id: number;
  /** Oldest first. */
  packets: readonly Packet[];
};

const blockSize = 30;

const isSame = (one: readonly Packet[], other: readonly Packet[]) =>
  one.length === other.length && one.every((packet, index) => packet === other[index]);

/**
 * Spreads messages over blocks, oldest first. Each stays in the block that it came to, and a block without a change
 * stays the same object: a new message concerns one block of a long conversation.
 */
export function regroup(
  blocks: readonly MessageBlock[],
  newestFirst: readonly Packet[],
): readonly MessageBlock[] {
  const homes = new Map<string, MessageBlock>();
  for (const block of blocks) for (const { key } of block.packets) homes.set(key, block);

  const filled = new Map<number, Packet[]>();
  let id = 0;
  for (let index = newestFirst.length - 1; index >= 0; index -= 1) {
    const packet = newestFirst[index]!;
    const home = homes.get(packet.key)?.id;
    const isFull = (filled.get(id)?.length ?? blockSize) >= blockSize;
    if (home !== undefined && !filled.has(home)) id = home;
    else if (home === undefined && isFull) id = nextId();
    const packets = filled.get(id) ?? [];
    packets.push(packet);
    filled.set(id, packets);
  }
  const earlier = new Map(blocks.map((block) => [block.id, block]));
  return [...filled].map(([id, packets]) => {
    const block = earlier.get(id);
    return block && isSame(block.packets, packets) ? block : { id, packets };
  });
}
