/*
 * Chooses which attachments a card shows, at most two. Attachment blocks, where there are any, set
 * the order and the choice; without them the first attachment is taken.
 */
import { AttachmentKind } from "../../core/files/AttachmentKind";
import { type TypedAttachment, typedAttachment } from "../../core/files/typedAttachment";
import { Platform } from "../../core/support/platform/Platform";
import { ContentBlocks } from "../../dispatch/record/ContentBlocks";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBlockKind } from "../../dispatch/record/DispatchBlockKind";

const isStill = ({ primary, secondary }: TypedAttachment) =>
  primary === AttachmentKind.Image && !secondary.includes("gif");

/** What a card shows of the attachments: one, or on a wide screen two pictures that stand first. */
export function cardAttachments({ attachments, materializedBlocks }: Dispatch): TypedAttachment[] {
  // Blank blocks still count here. If all of them are blank, the result is empty rather than the
  // first attachment.
  const blocks = (materializedBlocks ?? []).filter(({ kind }) => kind === DispatchBlockKind.Attachment);
  if (!attachments?.length) return [];
  if (blocks.length === 0) return [typedAttachment(attachments[0]!)];
  // The content of a block is the id of its attachment. An id that matches none yields an empty
  // array, which flatMap drops.
  const placed = blocks
    .filter((block) => !ContentBlocks.isBlank(block))
    .flatMap(({ content }) => attachments.find(({ id }) => id === content) ?? [])
    .map(typedAttachment);
  // Off mobile, two photos and a GIF give both photos, but a photo followed by a GIF gives the
  // photo alone.
  const pair = placed.slice(0, 2);
  return !Platform.isMobile && pair.length === 2 && pair.every(isStill) ? pair : placed.slice(0, 1);
}
