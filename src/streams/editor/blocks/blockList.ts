import { ContentBlocks } from "../../../dispatch/record/ContentBlocks";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../../dispatch/record/DispatchBlockKind";

export type BlockList = readonly DispatchBlock[];

/** Ends of the message ids that say what belongs into an empty block. */
export const BlockPlaceholder = { title: "title", text: "text", next: "next" } as const;

export const isAttachment = ({ kind }: DispatchBlock): boolean => kind === DispatchBlockKind.Attachment;

function newTextBlock(placeholder: string = BlockPlaceholder.text): DispatchBlock {
  return ContentBlocks.createBlockText(placeholder);
}

const isEmptyText = (block?: DispatchBlock) =>
  block !== undefined && ContentBlocks.isKindofText(block) && ContentBlocks.isBlank(block);

/** An empty text block after the place. One that is empty already and stands there serves as well. */
export function withTextAfter(list: BlockList, index: number): { list: BlockList; at: number } {
  const place = index < 0 ? list.length - 1 : index;
  if (isEmptyText(list[place + 1])) return { list, at: place + 1 };
  if (isEmptyText(list[place])) return { list, at: place };
  return { list: list.toSpliced(place + 1, 0, newTextBlock()), at: place + 1 };
}

/** What was attached stands where somebody was writing, and they can go on after it. */
export function withAttachmentAfter(list: BlockList, index: number, id: string): BlockList {
  const place = index < 0 ? list.length - 1 : index;
  const block = ContentBlocks.createBlockAttachment(id);
  const isLast = place === list.length - 1;
  return list.toSpliced(place + 1, 0, block, ...(isLast ? [newTextBlock(BlockPlaceholder.next)] : []));
}

export function withChangedBlock(list: BlockList, id: string, changes: Partial<DispatchBlock>): BlockList {
  return list.map((block) => (block.id === id ? { ...block, ...changes } : block));
}

/** The text at the place stands in the one before it; the same list where that is none, or a title. */
export function withJoinedText(list: BlockList, index: number): BlockList {
  const [before, block] = [list[index - 1], list[index]!];
  if (before?.kind !== block.kind) return list;
  return list.toSpliced(index - 1, 2, { ...before, content: before.content + block.content });
}

/** The list as it is stored: without what only the editor needs. */
export const storedBlocks = (list: BlockList): DispatchBlock[] =>
  list.map(({ id, kind, content }) => ({ id, kind, content }));
