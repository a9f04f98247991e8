import { generateId } from "../../core/support/records/ids";
import type { DispatchBlock } from "./DispatchBlock";
import { DispatchBlockKind } from "./DispatchBlockKind";

const textKinds: readonly string[] = [
  DispatchBlockKind.Text,
  DispatchBlockKind.Quote,
  DispatchBlockKind.Header,
];

/** Operations on the list of blocks that makes a dispatch's body. */
export const ContentBlocks = {
  isKindofText: ({ kind }: DispatchBlock): boolean => textKinds.includes(kind),

  /** What the plain text of a dispatch is made of. */
  isPlainText: ({ kind }: DispatchBlock): boolean =>
    kind === DispatchBlockKind.Header || kind === DispatchBlockKind.Text,

  /** Whether nothing but line breaks is in it. */
  isBlank: ({ content }: DispatchBlock): boolean => !content?.replace(/<br>|[\r\n]/gi, ""),

  createBlockText: (
    placeholder = "Say something...",
    kind: DispatchBlockKind = DispatchBlockKind.Text,
  ): DispatchBlock => ({ id: generateId(), kind, placeholder, content: "" }),

  toggleText(kind: DispatchBlockKind): DispatchBlockKind {
    if (kind === DispatchBlockKind.Text) return DispatchBlockKind.Header;
    return kind === DispatchBlockKind.Header ? DispatchBlockKind.Text : kind;
  },

  createBlockAttachment: (content: string): DispatchBlock => ({
    id: generateId(),
    kind: DispatchBlockKind.Attachment,
    content,
  }),

  filterByKind: (
    blocks: readonly DispatchBlock[] | null | undefined,
    kind: DispatchBlockKind,
  ): DispatchBlock[] =>
    (blocks ?? []).filter((block) => block.kind === kind && !ContentBlocks.isBlank(block)),

  contentByKind: (blocks: readonly DispatchBlock[] | null | undefined, kind: DispatchBlockKind): string[] =>
    ContentBlocks.filterByKind(blocks, kind).map(({ content }) => content),
};
