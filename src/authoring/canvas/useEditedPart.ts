import { useMemo, useState } from "react";
import { findKeys } from "../../core/saving/entryKeys";
import { merge } from "../../core/saving/merge";
import { mergeAsking } from "../../core/saving/mergeAsking";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import type { CanvasSelection, ChangeDocument } from "./canvasActions";

type EditedPart = CanvasSelection & {
  /** The page when the part was opened, in which its path leads to it. */
  page: object;
  /** The part as it was typed so far. */
  entry?: unknown;
};

/** The part of a page that is edited in its dialog. A reload opens it again, with what was typed there. */
export function useEditedPart(document: object, onChange: ChangeDocument, layoutId: string) {
  const work = useMemo(() => new UnfinishedWork<EditedPart>("record", `canvas/${layoutId}`), [layoutId]);
  const [part, setPart] = useState(() => {
    const kept = work.read()?.content;
    if (kept?.page) findKeys(document, kept.page);
    return kept?.page && kept;
  });
  const close = () => {
    work.drop();
    setPart(undefined);
  };
  return {
    part,
    select: useStableCallback((selection: CanvasSelection) => setPart({ ...selection, page: document })),
    keep: (entry: unknown, name: string) => part && work.keep({ ...part, entry }, name),
    close,
    /** Changes the part wherever it stands by now. Answers whether it did, or somebody goes back to editing. */
    async store(make: (page: object) => object): Promise<boolean> {
      if (!part) return false;
      const versions = { from: part.page, mine: make(part.page), theirs: document };
      const merged = await mergeAsking((settle) => merge(versions, settle) as object);
      if (!merged) return false;
      findKeys(document, merged.result);
      onChange(() => merged.result);
      close();
      return true;
    },
  };
}
