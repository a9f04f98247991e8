import { getPath, setPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import { useEdition } from "../../../ui/forms/useEdition";
import RichTextEditor from "../../../ui/text/RichTextEditor";

export type FocusTextProps = {
  /** Another one brings another text. */
  id: string;
  entry: unknown;
  /** Of the text in the entry. */
  path: string;
  onChange: (make: (entry: unknown) => unknown) => void;
};

/** The selected entry's main text, formatted as its readers see it. */
export default function FocusTextEditor({ id, entry, path, onChange }: FocusTextProps) {
  const text = asText(getPath(entry, path));
  const { edition, expect } = useEdition(text);
  return (
    <RichTextEditor
      id={`${id} ${edition}`}
      heightStr="100%"
      focus
      className="focus-text"
      display={text}
      onChange={(_contents, html) => {
        expect(html);
        onChange((before) => setPath(before, path, html));
      }}
    />
  );
}
