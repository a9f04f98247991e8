import { useDraftPictures } from "../../core/entities/useDraftPictures";
import { withPictures } from "../../core/entities/wikiPictures";
import RichTextView from "../../ui/text/RichTextView";

/** The text of a page that is being written, to compare it with another. */
export default function WikiVersion({ text }: { text?: string | null }) {
  return useDraftPictures(text) && <RichTextView text={withPictures(text)} />;
}
