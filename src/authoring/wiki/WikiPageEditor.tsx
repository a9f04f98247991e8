import { useMemo } from "react";
import { withoutPictures, withPictures } from "../../core/entities/wikiPictures";
import { safeParse } from "../../core/support/documents/safeParse";
import RichTextEditor from "../../ui/text/RichTextEditor";

type Props = {
  id: string;
  /** The editor's own model of the text, as JSON. Pages that were never written here have none. */
  document?: string | null;
  /** The text as HTML. */
  display?: string | null;
  onChange: (delta: unknown, html: string) => void;
};

/** Writes a wiki page, also one of forty printed pages. */
export default function WikiPageEditor({ id, document, display, onChange }: Props) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: while one writes, the editor knows the text best
  const contents = useMemo(() => contentsOf(withPictures(document)), [id]);
  return (
    <RichTextEditor
      id={id}
      contents={contents}
      display={display}
      onChange={onChange}
      addressOf={withoutPictures}
      withoutVideos
      focus
      pause={400}
      heightStr="100%"
    />
  );
}

function contentsOf(document?: string | null): unknown {
  const stored = safeParse(document);
  return Array.isArray(stored?.ops) ? stored : undefined;
}
