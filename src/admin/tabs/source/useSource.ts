import { useMemo } from "react";
import { useIntl } from "react-intl";
import { sameOrderedValue } from "../../../core/support/documents/recordChanges";
import { errorCountText } from "../../../ui/code/errorCountText";
import { useEdition } from "../../../ui/forms/useEdition";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { compactJson, shownSource, storedSource, withSource } from "./sourceText";

/** Servers trim texts, and write documents in their own way: after a save, the editor stays where it is. */
const isSameText = (one: string, other: string) => sameOrderedValue(one.trim(), other.trim());

/** A text of the draft in a code editor, which begins anew when the text changes by another way than through it. */
export function useSource({ view, draft }: Pick<AdminTabProps, "view" | "draft">, source: SourceOption) {
  const { formatMessage } = useIntl();
  const { edition, expect } = useEdition(storedSource(draft.record, source), isSameText);
  const saved = storedSource(view, source);
  const shown = shownSource(view, source);
  const compactShown = useMemo(() => compactJson(shown), [shown]);

  function change(next: string, errorCount: number): void {
    const compact = source.language === "json" ? compactJson(next) : next;
    const typed = compact.trim() === compactShown.trim() ? saved : compact;
    expect(typed);
    draft.change(
      withSource(draft.record, source, typed),
      errorCount > 0 ? formatMessage(errorCountText, { count: errorCount }) : undefined,
    );
  }

  return {
    seed: shownSource(draft.record, source),
    hash: `${view.id} ${edition}`,
    language: source.language,
    change,
  };
}
