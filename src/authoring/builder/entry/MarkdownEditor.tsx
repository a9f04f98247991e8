/*
 * Edits a Markdown text in a plain textarea below a row of mark buttons. The caller holds the
 * text: typing reaches it through onChange, and a button changes the field itself by an editing
 * command, whose input event takes the same way. What a mark replaces and what is selected
 * afterwards is worked out by marked; apply carries it out.
 */
import { IconButton } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import { type MarkdownMark, marked } from "./markdownMarks";

/**
 * A "line" mark goes ahead of each line touched by the selection, an "around" mark on both sides
 * of the selected text.
 */
const tools: readonly { icon: string; id: string; text: string; mark: MarkdownMark }[] = [
  { icon: "heading", id: "markdown.heading", text: "Heading", mark: { line: "## " } },
  { icon: "bold", id: "markdown.bold", text: "Bold", mark: { around: ["**", "**"] } },
  { icon: "italic", id: "markdown.italic", text: "Italic", mark: { around: ["_", "_"] } },
  { icon: "list-ul", id: "markdown.list", text: "List", mark: { line: "- " } },
  { icon: "list-ol", id: "markdown.numbers", text: "Numbered list", mark: { line: "1. " } },
  { icon: "quote-right", id: "markdown.quote", text: "Quote", mark: { line: "> " } },
  { icon: "link", id: "markdown.link", text: "Link", mark: { around: ["[", "](https://)"] } },
];

type Props = { value: string; onChange: (text: string) => void };

/** A Markdown text with buttons for its most used marks. */
export default function MarkdownEditor({ value, onChange }: Props) {
  const field = useRef<HTMLTextAreaElement>(null);
  const { formatMessage } = useIntl();

  function apply(mark: MarkdownMark) {
    const area = field.current!;
    // The replaced range can begin ahead of the selection: with the cursor at 5 in "one two", the
    // list mark gives start 0, end 5 and the text "- one t", with the cursor at 7 afterwards.
    const { start, end, text, selected } = marked(area.value, area.selectionStart, area.selectionEnd, mark);
    area.focus();
    // The command below writes over whatever is selected in the focused field, so focus and range
    // have to be set first.
    area.setSelectionRange(start, end);
    // The only way to change a text field that its undo knows about.
    document.execCommand("insertText", false, text);
    // After inserting, the cursor stands behind the new text; this puts it back inside the signs,
    // so that typing goes on between them.
    area.setSelectionRange(...selected);
  }

  return (
    <div className="markdown-editor">
      <div role="toolbar">
        {tools.map(({ icon, id, text, mark }) => {
          const label = formatMessage({ id, defaultMessage: text });
          return (
            <IconButton key={id} size="small" aria-label={label} title={label} onClick={() => apply(mark)}>
              <FaIcon icon={`far fa-${icon}`} />
            </IconButton>
          );
        })}
      </div>
      <textarea
        ref={field}
        // biome-ignore lint/a11y/noAutofocus: whoever chooses this editor wants to write
        autoFocus
        spellCheck
        aria-label={formatMessage({ id: "builder.markdown", defaultMessage: "Markdown" })}
        value={value}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  );
}
