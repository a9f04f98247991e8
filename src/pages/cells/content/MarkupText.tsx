import RichTextView from "../../../ui/text/RichTextView";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";

export type TextSettings = { body?: string };

/** Formatted text. A title alone is no text. */
export default function MarkupText({ cell }: CellProps<TextSettings>) {
  if (!cell.body) return null;
  return (
    <>
      <CellTitle cell={cell} />
      <RichTextView text={cell.body} tag="div" className="wikiContent" linkify />
    </>
  );
}
