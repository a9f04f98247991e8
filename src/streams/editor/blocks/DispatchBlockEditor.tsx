import { Fade } from "@mui/material";
import { type ComponentType, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { EventBus } from "../../../core/support/events/EventBus";
import { useBusEvent } from "../../../core/support/events/useBusEvent";
import { ContentBlocks } from "../../../dispatch/record/ContentBlocks";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../../dispatch/record/DispatchBlockKind";
import { BodyRequirement } from "../../../dispatch/trackers/BodyRequirement";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import { useEditor } from "../EditorContext";
import { blocksChange } from "../state/operations";
import type { BlockControl } from "./BlockControl";
import { type BlockList, isAttachment, withChangedBlock, withJoinedText, withTextAfter } from "./blockList";
import DispatchTextBlock from "./DispatchTextBlock";

const DispatchRichBlock = lazyPart(() => import("./DispatchRichBlock"));
const DispatchAttachmentBlock = lazyPart(() => import("./DispatchAttachmentBlock"));

const blockKinds: Partial<Record<string, ComponentType<{ block: DispatchBlock; control: BlockControl }>>> = {
  [DispatchBlockKind.Header]: DispatchTextBlock,
  [DispatchBlockKind.Text]: DispatchTextBlock,
  [DispatchBlockKind.Quote]: DispatchRichBlock,
  [DispatchBlockKind.Note]: DispatchRichBlock,
  [DispatchBlockKind.Attachment]: DispatchAttachmentBlock,
};

/** The body of a dispatch: texts, pictures and files, one below the other. */
export default function DispatchBlockEditor() {
  const { session, state } = useEditor();
  const { formatMessage } = useIntl();
  const { blocks } = session;
  const [wanted, setWanted] = useState<{ id?: string; caret: BlockControl["caret"] }>(() => ({
    id: blocks.find(({ focus }) => focus)?.id,
    caret: "end",
  }));
  const onChange = (list: BlockList) => session.change(blocksChange, list);

  const addTextAfter = (index: number) => {
    const { list, at } = withTextAfter(blocks, index);
    if (list !== blocks) onChange(list);
    setWanted({ id: list[at]!.id, caret: "end" });
  };

  const remove = (block: DispatchBlock) => {
    if (isAttachment(block)) session.uploads.remove(block.content);
    else onChange(blocks.filter((other) => other !== block));
  };

  const move = (index: number, step: -1 | 1) => {
    for (let at = index + step; blocks[at]; at += step) {
      if (!ContentBlocks.isKindofText(blocks[at]!)) continue;
      return setWanted({ id: blocks[at]!.id, caret: step === 1 ? "start" : "end" });
    }
  };

  const joinBefore = (index: number) => {
    const joined = withJoinedText(blocks, index);
    if (joined === blocks) return;
    const { id, content } = blocks[index - 1]!;
    onChange(joined);
    setWanted({ id, caret: content.length });
  };

  useBusEvent(EventBus.BlockToggleText, (_event, editorId) => {
    if (editorId !== session.id) return;
    const index = blocks.findIndex(({ id }) => id === session.activeBlock);
    const block = blocks[index];
    if (!block || !ContentBlocks.isKindofText(block)) return addTextAfter(index);
    onChange(withChangedBlock(blocks, block.id, { kind: ContentBlocks.toggleText(block.kind) }));
  });

  const controlOf = (block: DispatchBlock, index: number): BlockControl => ({
    caret: wanted.id === block.id ? wanted.caret : undefined,
    isLast: index === blocks.length - 1,
    change: (content) => onChange(withChangedBlock(blocks, block.id, { content })),
    enter: () => {
      session.activeBlock = block.id;
      setWanted({ caret: "end" });
    },
    addAfter: () => addTextAfter(index),
    move: (step) => move(index, step),
    removeEmpty: () => {
      if (index === 0) return;
      move(index, -1);
      remove(block);
    },
    joinBefore: () => joinBefore(index),
    remove: () => remove(block),
  });

  const hasText = state.trackerOptions?.body !== BodyRequirement.None;
  // What a stored dispatch says stays in it, also where its tracker wants no text: nobody posts what they can't see.
  const isShown = (block: DispatchBlock) =>
    hasText || isAttachment(block) || Boolean(state.dispatch.id && !ContentBlocks.isBlank(block));
  return (
    <Fade in appear timeout={1200}>
      <div className="editor-blocks">
        {blocks.map((block, index) => {
          const Block = blockKinds[block.kind];
          if (!Block || !isShown(block)) return null;
          return (
            <Suspense key={block.id} fallback={<div style={{ minHeight: 44 }} />}>
              <Block block={block} control={controlOf(block, index)} />
            </Suspense>
          );
        })}
        {hasText && (
          <button
            type="button"
            className="editor-add-block"
            aria-label={formatMessage({ id: "dispatch.block.next", defaultMessage: "Add more" })}
            onClick={() => addTextAfter(-1)}
          />
        )}
      </div>
    </Fade>
  );
}
