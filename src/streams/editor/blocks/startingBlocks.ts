import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../../dispatch/record/DispatchBlockKind";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import { type BlockList, BlockPlaceholder, isAttachment } from "./blockList";

const title: DispatchBlock = {
  id: "default1",
  kind: DispatchBlockKind.Header,
  placeholder: BlockPlaceholder.title,
  content: "",
  focus: true,
};
const text: DispatchBlock = {
  id: "default2",
  kind: DispatchBlockKind.Text,
  placeholder: BlockPlaceholder.text,
  content: "",
};

const getDefaultBlocks = (hasTracker: boolean): BlockList => (hasTracker ? [text] : [title, text]);

/** What somebody finds who begins to write, or goes on with a stored dispatch. */
export function startingBlocks(dispatch: Dispatch, options?: TrackerOptions): BlockList {
  const list =
    storedList(dispatch) ?? suggestedList(options) ?? getDefaultBlocks(Boolean(dispatch.trackerId));
  // Older dispatches keep their files beside the text.
  if (!dispatch.attachments?.length || list.some(isAttachment)) return list;
  return [
    ...list,
    ...dispatch.attachments.map(
      (attachment, index): DispatchBlock => ({
        id: `attached${index}`,
        kind: DispatchBlockKind.Attachment,
        content: typeof attachment === "string" ? attachment : (attachment.id ?? ""),
      }),
    ),
  ];
}

function storedList({ materializedBlocks, body }: Dispatch): BlockList | undefined {
  if (materializedBlocks?.length) return asBlocks(materializedBlocks, "stored");
  return body ? [{ ...text, id: "legacy", content: body }] : undefined;
}

function suggestedList(options?: TrackerOptions): BlockList | undefined {
  return Array.isArray(options?.blocks) ? asBlocks(options.blocks, "processed") : undefined;
}

/** Documents come from people and from older clients: every block gets what the editor relies on. */
function asBlocks(list: readonly Partial<DispatchBlock>[], prefix: string): BlockList {
  return list
    .filter((block) => typeof block === "object" && block !== null)
    .map(({ kind = DispatchBlockKind.Text, content, placeholder, focus }, index) => ({
      id: `${prefix}${index}`,
      kind,
      content: typeof content === "string" ? content : "",
      placeholder: placeholder || (kind === title.kind ? title : text).placeholder,
      focus,
    }));
}
