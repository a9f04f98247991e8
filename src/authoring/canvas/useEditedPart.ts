import { useMemo, useState } from "react";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { entryAt } from "../builder/entryPath";
import type { CanvasSelection } from "./canvasActions";

type EditedPart = CanvasSelection & {
  /** As it was typed so far. */
  entry?: unknown;
  /** The part's JSON text before: a part that is another one by now must not be written over. */
  before?: string;
};

/** The part of a page that is edited in its dialog. A reload opens it again, with what was typed there. */
export function useEditedPart(document: object, layoutId: string) {
  const work = useMemo(() => new UnfinishedWork<EditedPart>("record", `canvas/${layoutId}`), [layoutId]);
  const textAt = (path: string): string | undefined => JSON.stringify(entryAt(document, path));
  const [part, select] = useState<EditedPart | undefined>(() => {
    const kept = work.read()?.content;
    return kept && textAt(kept.path) === kept.before ? kept : undefined;
  });
  return {
    part,
    select,
    keep: (entry: unknown, name: string) =>
      part && work.keep({ ...part, entry, before: textAt(part.path) }, name),
    close: () => {
      work.drop();
      select(undefined);
    },
  };
}
