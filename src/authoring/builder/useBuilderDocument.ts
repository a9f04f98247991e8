import { useMemo, useRef } from "react";
import { useIntl } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import { compactJson, storedSource, withSource } from "../../admin/tabs/source/sourceText";
import { errorCountText } from "../../ui/components/errorCountText";
import { readDocument, textWithBrokenEntry } from "./documentText";

type Reading = {
  text: string;
  /** Nothing while the text can't be read. */
  document?: object;
  /** A new one each time the text was changed by another way than through the builder. */
  edition: number;
  /** Mistakes in the text of the entry that is edited as JSON. */
  errorCount: number;
};

/** The document in one field of a record's draft. */
export function useBuilderDocument({ view, draft }: AdminTabProps, source: SourceOption) {
  const { formatMessage } = useIntl();
  const text = storedSource(draft.record, source);
  const reading = useRef<Reading>(undefined);
  if (reading.current?.text !== text) {
    const edition = (reading.current?.edition ?? 0) + 1;
    reading.current = { text, document: readDocument(text), edition, errorCount: 0 };
  }
  const stored = storedSource(view, source);
  const compactStored = useMemo(() => compactJson(stored || "{}"), [stored]);

  function write(next: Omit<Reading, "edition">, fault?: string) {
    reading.current = { ...reading.current!, ...next };
    draft.change(withSource(draft.record, source, next.text), fault);
  }

  return {
    ...reading.current,

    /** Gets the document as it is by then: several fields can change in one go. */
    change(make: (document: object) => object) {
      const document = make(reading.current!.document!);
      const compact = JSON.stringify(document);
      // What was typed and taken back again is no change, however the stored text is indented.
      write({ text: compact === compactStored ? stored : compact, document, errorCount: 0 });
    },

    /** Keeps a text with mistakes in the draft, in the entry's place. The document stays as it last worked. */
    breakEntry(path: string, entryText: string, errorCount: number) {
      const { document } = reading.current!;
      write(
        { text: textWithBrokenEntry(document!, path, entryText), document, errorCount },
        formatMessage(errorCountText, { count: errorCount }),
      );
    },
  };
}
