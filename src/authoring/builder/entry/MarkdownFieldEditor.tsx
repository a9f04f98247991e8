import { getPath, setPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import type { FocusTextProps } from "./FocusTextEditor";
import MarkdownEditor from "./MarkdownEditor";

/** The selected entry's main text, where it is stored as Markdown. */
export default function MarkdownFieldEditor({ entry, path, onChange }: FocusTextProps) {
  const change = (markdown: string) => onChange((before) => setPath(before, path, markdown));
  return <MarkdownEditor value={asText(getPath(entry, path))} onChange={change} />;
}
