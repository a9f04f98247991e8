import { Fragment, type ReactNode } from "react";
import { ContentBlocks } from "../../dispatch/record/ContentBlocks";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchBlock } from "../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../dispatch/record/DispatchBlockKind";
import AttachmentTile from "../../ui/files/AttachmentTile";
import RichTextView from "../../ui/text/RichTextView";
import "./cards.css";

/** The blocks of a body, with the attachments that none of them names at the end. */
function blocksWithAttachments({ materializedBlocks, attachments }: Dispatch): readonly DispatchBlock[] {
  const blocks = materializedBlocks ?? [];
  if (blocks.some(({ kind }) => kind === DispatchBlockKind.Attachment)) return blocks;
  const unnamed = (attachments ?? []).map(({ id }) => ({
    id: id ?? "",
    kind: DispatchBlockKind.Attachment,
    content: id ?? "",
  }));
  return [...blocks, ...unnamed];
}

/** The whole body, block by block. */
export default function DispatchBlockList({ dispatch }: { dispatch: Dispatch }) {
  // What had no address yet is read anew.
  const recordOf = (id: string) =>
    dispatch.attachments?.find((attachment) => attachment.id === id && attachment.url !== null);
  const blocks = blocksWithAttachments(dispatch).filter((block) => !ContentBlocks.isBlank(block));
  // Each line of a list is a block of its own. Beside "- bread", "- 2 eggs" is an entry, and no amount with its sign.
  const isList = blocks.some(({ content }) => /^[-+*] \D/.test(content));
  const asEntry = (content: string) => (isList ? content.replace(/^[-+](?= \d)/, "*") : content);
  const shown: Partial<Record<DispatchBlockKind, (content: string) => ReactNode>> = {
    header: (content) => <RichTextView text={content} tag="h3" linkify skipMarkdown allowSelect />,
    text: (content) => <RichTextView text={asEntry(content)} linkify allowSelect />,
    note: (content) => <RichTextView text={content} linkify allowSelect />,
    attachment: (id) => <AttachmentTile id={id} known={recordOf(id)} imageOpts={{ full: true }} />,
  };
  return (
    <div className="dispatch-blocks">
      {blocks.map(({ id, kind, content }, index) => (
        <Fragment key={id || index}>{shown[kind]?.(content)}</Fragment>
      ))}
    </div>
  );
}
