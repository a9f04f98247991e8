import { useMemo } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { shortAddress, withPictures } from "../../core/entities/wikiPictures";
import { formatNumber } from "../../core/support/numbers";
import { useEdition } from "../../ui/forms/useEdition";
import WikiPageEditor from "./WikiPageEditor";
import "./wikiEditing.css";

/** The text of a wiki page. It is kept twice: as the editor's own document, and as the HTML that members read. */
export default function WikiTab({ view, draft }: AdminTabProps) {
  const { document, display } = draft.record as { document?: string | null; display?: string | null };
  const html = useMemo(() => withPictures(display), [display]);
  const { edition, expect } = useEdition(document);

  return (
    <div className="wiki-tab">
      <WikiPageEditor
        id={`${view.id} ${edition}`}
        document={document}
        display={html}
        onChange={(delta, changed) => {
          const written = JSON.stringify(delta, (_key, value) => shortAddress(value));
          expect(written);
          draft.change({ document: written, display: changed });
        }}
      />
      <span className="wiki-size">{formatNumber(html?.length ?? 0, "0.0 b")}</span>
    </div>
  );
}
