import { useMemo, useRef } from "react";
import { useIntl } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import { shownSource, storedSource, withSource } from "../../admin/tabs/source/sourceText";
import { findKeys, keepKeys } from "../../core/saving/entryKeys";
import { errorCountText } from "../../ui/code/errorCountText";
import { brokenJson, jsonTextOf } from "../../ui/forms/structured/brokenJson";
import { readDocument } from "./documentText";
import { withEntry } from "./entryPath";

type Reading = {
  text: string;
  /** Nothing while the text can't be read. */
  document?: object;
  /** Texts in it that are typed as JSON and can't be read yet. */
  errorCount: number;
};

/** The document in one field of a record's draft. */
export function useBuilderDocument({ view, draft }: AdminTabProps, source: SourceOption) {
  const { formatMessage } = useIntl();
  const shown = shownSource(view, source);
  const text = shownSource(draft.record, source);
  const reading = useRef<Reading>(undefined);
  const storedDocument = useMemo(() => {
    const document = readDocument(shown);
    const before = reading.current?.document;
    if (before && document) findKeys(before, document);
    return document;
  }, [shown]);
  if (reading.current?.text !== text) {
    const document = readDocument(text);
    const before = reading.current?.document ?? storedDocument;
    if (before && document) findKeys(before, document);
    reading.current = { text, document, errorCount: 0 };
  }
  const compactStored = useMemo(() => JSON.stringify(storedDocument), [storedDocument]);

  function write(next: object, document = next) {
    const { text: typed, errorCount } = jsonTextOf(next);
    // What was typed and taken back again is no change, however the stored text is indented.
    const isStored = typed === compactStored;
    reading.current = { text: isStored ? shown : typed, document, errorCount };
    const fault = errorCount > 0 ? formatMessage(errorCountText, { count: errorCount }) : undefined;
    const text = isStored ? storedSource(view, source) : typed;
    draft.change(withSource(draft.record, source, text), fault);
  }

  return {
    ...reading.current,
    storedDocument,

    /** Gets the document as it is by then: several fields can change in one go. */
    change(make: (document: object) => object) {
      const before = reading.current!.document!;
      const after = make(before);
      keepKeys(before, after);
      write(after);
    },

    /** Keeps a text with mistakes in the draft, in the entry's place. The document stays as it last worked. */
    breakEntry(path: string, entryText: string) {
      const document = reading.current!.document!;
      write(withEntry(document, path, brokenJson(entryText)), document);
    },
  };
}
