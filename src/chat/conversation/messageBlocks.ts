import { nextId } from "../../core/support/records/ids";
import type { Packet } from "../transport/Packet";

/** Messages that are drawn, measured and left away together. */
export type MessageBlock = {
  id: number;
  /** Oldest first. */
  packets: readonly Packet[];
};

const blockSize = 30;

/** Whether the block's messages stand in the list, of which `end` are not placed yet. */
function isUnchanged({ packets }: MessageBlock, newestFirst: readonly Packet[], end: number): boolean {
  return packets.length <= end && packets.every((packet, index) => packet === newestFirst[end - 1 - index]);
}

/**
 * Spreads messages over blocks, oldest first. Each stays in the block that it came to, and a block without a change
 * stays the same object: a new message concerns one block of a long conversation.
 */
export function regroup(
  blocks: readonly MessageBlock[],
  newestFirst: readonly Packet[],
): readonly MessageBlock[] {
  const kept: MessageBlock[] = [];
  let end = newestFirst.length;
  for (const block of blocks) {
    if (!isUnchanged(block, newestFirst, end)) break;
    kept.push(block);
    end -= block.packets.length;
  }
  if (end === 0) return kept.length === blocks.length ? blocks : kept;

  const changed = blocks.slice(kept.length);
  const homes = new Map(changed.flatMap(({ id, packets }) => packets.map(({ key }) => [key, id] as const)));
  const filled = new Map<number, Packet[]>();
  // The newest block takes what follows, as long as it has room.
  const last = changed.length === 0 ? kept.pop() : undefined;
  if (last) filled.set(last.id, [...last.packets]);
  let id = last?.id ?? 0;
  for (let index = end - 1; index >= 0; index -= 1) {
    const packet = newestFirst[index]!;
    const home = homes.get(packet.key);
    const isFull = (filled.get(id)?.length ?? blockSize) >= blockSize;
    if (home !== undefined && !filled.has(home)) id = home;
    else if (home === undefined && isFull) id = nextId();
    const packets = filled.get(id) ?? [];
    packets.push(packet);
    filled.set(id, packets);
  }
  return [...kept, ...[...filled].map(([id, packets]) => changedBlock(changed, id, packets))];
}

/** The block as it was, if it still holds the same messages. */
function changedBlock(blocks: readonly MessageBlock[], id: number, packets: readonly Packet[]): MessageBlock {
  const block = blocks.find((earlier) => earlier.id === id);
  const isSame =
    block?.packets.length === packets.length &&
    block.packets.every((packet, index) => packet === packets[index]);
  return isSame ? block : { id, packets };
}
