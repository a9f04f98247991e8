/*
 * Draws one preview for each pair of entry and image path, all in one flat row of siblings. An
 * entry with two paths gives two pictures next to each other.
 */
import { getPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import ImagePreview from "../../../ui/media/ImagePreview";
import type { SummaryOf } from "../../sections/BuilderSection";
import { summaryEntries } from "./summaryTexts";

type Props = { document: object; block: SummaryOf<"images"> };

/** The pictures of a list's entries. */
export default function SummaryImages({ document, block }: Props) {
  // The key joins entry and path, because neither alone is unique among the flattened pictures.
  return (
    <div className="summary-images">
      {summaryEntries(document, block.rows).flatMap(([key, entry]) =>
        block.data.map(({ path, style, className }) => (
          <ImagePreview
            key={`${key} ${path}`}
            url={asText(getPath(entry, path))}
            style={style}
            className={className}
          />
        )),
      )}
    </div>
  );
}
