import { useMemo } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { useDraftPictures } from "../../core/entities/useDraftPictures";
import { draftPictures, withoutPictures, withPictures } from "../../core/entities/wikiPictures";
import { sameOrderedValue } from "../../core/support/documents/recordChanges";
import { formatNumber } from "../../core/support/numbers/numbers";
import { useEdition } from "../../ui/forms/useEdition";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import WikiPageEditor from "./WikiPageEditor";
import "./wikiEditing.css";

type Texts = { document?: string | null; display?: string | null };

/** The text of a wiki page. It is kept twice: as the editor's own document, and as the HTML that members read. */
export default function WikiTab(props: AdminTabProps) {
  const { display } = props.draft.record as Texts;
  return useDraftPictures(display) ? <WikiText {...props} /> : <ListSkeleton shape="line" />;
}

function WikiText({ view, draft }: AdminTabProps) {
  const { document, display } = draft.record as Texts;
  const html = useMemo(() => withPictures(display), [display]);
  const { edition, expect } = useEdition(document, sameOrderedValue);

  return (
    <div className="wiki-tab">
      <WikiPageEditor
        id={`${view.id} ${edition}`}
        document={document}
        display={html}
        onChange={(delta, changed) => {
          const written = JSON.stringify(delta, (_key, value) => withoutPictures(value));
          expect(written);
          draft.change({ document: written, display: changed });
          draftPictures.keep(view.id, changed);
        }}
      />
      <span className="wiki-size">{formatNumber(html?.length ?? 0, "0.0 b")}</span>
    </div>
  );
}
