import { InputBase } from "@mui/material";
import { type KeyboardEvent, useEffect, useRef } from "react";
import { useIntl } from "react-intl";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchBlockKind } from "../../../dispatch/record/DispatchBlockKind";
import { isComposing } from "../../../ui/keyboard/isComposing";
import type { BlockControl } from "./BlockControl";
import { usePlaceholder } from "./usePlaceholder";

type DispatchTextBlockProps = { block: DispatchBlock; control: BlockControl };

/** A heading or a paragraph that grows with its text. */
export default function DispatchTextBlock({ block, control }: DispatchTextBlockProps) {
  const input = useRef<HTMLTextAreaElement>(null);
  const placeholder = usePlaceholder(block.placeholder);
  const { formatMessage } = useIntl();
  const { caret } = control;

  useEffect(() => {
    if (caret === undefined || !input.current) return;
    const places = { start: 0, end: input.current.value.length };
    const position = typeof caret === "number" ? caret : places[caret];
    input.current.focus();
    input.current.setSelectionRange(position, position);
  }, [caret]);

  const handleKey = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // Japanese and others choose their words with these keys.
    if (isComposing(event)) return;
    const { value, selectionStart, selectionEnd } = event.currentTarget;
    const isAtStart = selectionEnd === 0;
    const isAtEnd = selectionStart === value.length;
    const isSelecting = event.shiftKey;
    switch (event.key) {
      case "Enter":
        if (isAtEnd && !(event.shiftKey && block.kind === DispatchBlockKind.Text))
          act(event, control.addAfter);
        break;
      case "Tab":
        if (control.isLast && value && !event.shiftKey) act(event, control.addAfter);
        break;
      case "Backspace":
        if (!value) act(event, control.removeEmpty);
        else if (isAtStart) act(event, control.joinBefore);
        break;
      case "ArrowLeft":
      case "ArrowRight": {
        // In Arabic the left key leads on.
        const forward =
          getComputedStyle(event.currentTarget).direction === "rtl" ? "ArrowLeft" : "ArrowRight";
        const [isAtEdge, step] = event.key === forward ? [isAtEnd, 1 as const] : [isAtStart, -1 as const];
        if (isAtEdge && !isSelecting) act(event, () => control.move(step));
        break;
      }
      case "ArrowUp":
      case "ArrowDown":
        if (!isSelecting)
          leaveIfStuck(event.currentTarget, () => control.move(event.key === "ArrowUp" ? -1 : 1));
        break;
    }
  };

  return (
    <InputBase
      multiline
      fullWidth
      minRows={1}
      inputRef={input}
      className={`editor-text-block ${block.kind}`}
      placeholder={placeholder}
      value={block.content}
      onChange={({ target }) => control.change(target.value)}
      onFocus={control.enter}
      onKeyDown={(event) => handleKey(event as KeyboardEvent<HTMLTextAreaElement>)}
      slotProps={{
        input: {
          dir: "auto",
          "aria-label":
            placeholder || formatMessage({ id: "dispatch.block.text", defaultMessage: "Say something..." }),
        },
      }}
    />
  );
}

function act(event: KeyboardEvent, action: () => void): void {
  event.preventDefault();
  action();
}

/** Only the browser knows where the lines of a text break: a caret that can't go on in it moves to the next one. */
function leaveIfStuck(input: HTMLTextAreaElement, leave: () => void): void {
  const before = input.selectionStart;
  setTimeout(() => {
    if (input.selectionStart === before && document.activeElement === input) leave();
  });
}
