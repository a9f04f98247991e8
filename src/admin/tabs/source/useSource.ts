import { useMemo, useRef } from "react";
import { useIntl } from "react-intl";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { compactJson, errorCountText, shownSource, storedSource, withSource } from "./sourceText";

/** A text of the draft in a code editor, which begins anew when the text changes by another way than through it. */
export function useSource({ view, draft }: Pick<AdminTabProps, "view" | "draft">, source: SourceOption) {
  const { formatMessage } = useIntl();
  const text = storedSource(draft.record, source);
  const typed = useRef(text);
  const edition = useRef(0);
  if (typed.current !== text) {
    typed.current = text;
    edition.current += 1;
  }
  const saved = storedSource(view, source);
  const shown = shownSource(view, source);
  const compactShown = useMemo(() => compactJson(shown), [shown]);

  function change(next: string, errorCount: number): void {
    const compact = source.language === "json" ? compactJson(next) : next;
    typed.current = compact === compactShown ? saved : compact;
    draft.change(
      withSource(draft.record, source, typed.current),
      errorCount > 0 ? formatMessage(errorCountText, { count: errorCount }) : undefined,
    );
  }

  return {
    seed: shownSource(draft.record, source),
    hash: `${view.id} ${edition.current}`,
    language: source.language,
    change,
  };
}
