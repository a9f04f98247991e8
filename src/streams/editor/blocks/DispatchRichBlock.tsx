import { type ClipboardEvent, type FormEvent, type KeyboardEvent, useEffect, useRef, useState } from "react";
import { ContentBlocks } from "../../../dispatch/record/ContentBlocks";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../../dispatch/record/DispatchBlockKind";
import { isComposing } from "../../../ui/keyboard/isComposing";
import InnerHtml from "../../../ui/text/InnerHtml";
import { sanitizeInline, sanitizeMarks } from "../../../ui/text/sanitize";
import type { BlockControl } from "./BlockControl";
import { usePlaceholder } from "./usePlaceholder";

type DispatchRichBlockProps = { block: DispatchBlock; control: BlockControl };

/** A quotation or a note: text with a few marks, and with the look that it was stored with. */
export default function DispatchRichBlock({ block, control }: DispatchRichBlockProps) {
  const element = useRef<HTMLElement>(null);
  const placeholder = usePlaceholder(block.placeholder);
  // The browser owns the text from then on; to write it anew would take the caret away.
  const [html] = useState(() => sanitizeInline(block.content));
  const { caret } = control;

  useEffect(() => {
    if (!caret || !element.current) return;
    element.current.focus();
    window.getSelection()?.selectAllChildren(element.current);
    if (caret === "end") window.getSelection()?.collapseToEnd();
    else window.getSelection()?.collapseToStart();
  }, [caret]);

  const handleKey = (event: KeyboardEvent<HTMLElement>) => {
    if (isComposing(event)) return;
    const { key, currentTarget } = event;
    if (key === "Enter" && event.ctrlKey) {
      event.preventDefault();
      document.execCommand("insertLineBreak");
    } else if ((key === "Enter" || (key === "Tab" && !event.shiftKey)) && isCaretAtEnd(currentTarget)) {
      event.preventDefault();
      control.addAfter();
    } else if (key === "ArrowUp" || key === "ArrowDown") {
      event.preventDefault();
      control.move(key === "ArrowUp" ? -1 : 1);
    }
  };

  return (
    <InnerHtml
      ref={element}
      html={html}
      tag={block.kind === DispatchBlockKind.Quote ? "blockquote" : "p"}
      className={`editor-rich-block ${block.kind}`}
      translate="no"
      role="textbox"
      aria-multiline
      aria-label={placeholder}
      contentEditable
      suppressContentEditableWarning
      // Who taps a link here wants to write in it.
      onClick={undefined}
      data-placeholder={ContentBlocks.isBlank(block) ? placeholder : undefined}
      onInput={({ currentTarget }: FormEvent<HTMLElement>) =>
        control.change(sanitizeInline(currentTarget.innerHTML))
      }
      onPaste={paste}
      onFocus={control.enter}
      onKeyDown={handleKey}
    />
  );
}

/** What comes from other pages brings only its marks along. */
function paste(event: ClipboardEvent): void {
  event.preventDefault();
  const html = event.clipboardData.getData("text/html");
  if (html) document.execCommand("insertHTML", false, sanitizeMarks(html));
  else document.execCommand("insertText", false, event.clipboardData.getData("text/plain"));
}

function isCaretAtEnd(element: HTMLElement): boolean {
  const selection = window.getSelection();
  if (!selection?.rangeCount) return false;
  const rest = selection.getRangeAt(0).cloneRange();
  rest.selectNodeContents(element);
  rest.setStart(selection.getRangeAt(0).endContainer, selection.getRangeAt(0).endOffset);
  return rest.toString() === "";
}
