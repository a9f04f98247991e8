import { useMemo, useRef } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { shortAddress, withPictures } from "../../core/entities/wikiPictures";
import { formatNumber } from "../../core/support/numbers";
import WikiPageEditor from "./WikiPageEditor";
import "./wikiEditing.css";

/** The text of a wiki page. It is kept twice: as the editor's own document, and as the HTML that members read. */
export default function WikiTab({ view, draft }: AdminTabProps) {
  const { document, display } = draft.record as { document?: string | null; display?: string | null };
  const html = useMemo(() => withPictures(display), [display]);
  // The editor begins anew when the text changes by another way than through it.
  const written = useRef(document);
  const edition = useRef(0);
  if (written.current !== document) {
    written.current = document;
    edition.current += 1;
  }

  return (
    <div className="wiki-tab">
      <WikiPageEditor
        id={`${view.id} ${edition.current}`}
        document={document}
        display={html}
        onChange={(delta, changed) => {
          written.current = JSON.stringify(delta, (_key, value) => shortAddress(value));
          draft.change({ document: written.current, display: changed });
        }}
      />
      <span className="wiki-size">{formatNumber(html?.length ?? 0, "0.0 b")}</span>
    </div>
  );
}
