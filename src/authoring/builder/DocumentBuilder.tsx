/*
 * Shows a document's entries in a side list and, beside it, the pane of the selected entry or a
 * summary if none is selected. The document itself stays with the caller: a change goes up through
 * onChange as a function from the document before to the one after. Then select is told which path
 * to show, as adding, moving or renaming can alter it. The focus targets are passed as functions,
 * because the elements may not be drawn yet when the change is made.
 */
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { firstText } from "../../ui/focus/firstText";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { fieldKindOf } from "../../ui/forms/fieldKinds";
import { useEdition } from "../../ui/forms/useEdition";
import { whenUploaded } from "../../ui/forms/whenSettled";
import type { BuilderSection, EntrySection } from "../sections/BuilderSection";
import "./builder.css";
import BuilderHelpButton from "./BuilderHelpButton";
import BuilderPane from "./BuilderPane";
import { type Change, removeEntry } from "./documentChanges";
import { entryAt, wholeDocument, withEntry } from "./entryPath";
import BuilderSections from "./lists/BuilderSections";
import { walkEntries } from "./lists/walkEntries";
import BuilderHomeSummary from "./summary/BuilderHomeSummary";
import { useNaming } from "./useNaming";
import { type SelectedEntry, useSelectedEntry } from "./useSelectedEntry";

type Props = {
  sections: readonly BuilderSection[];
  document: object;
  /** As it was saved last. */
  storedDocument?: object;
  /** Mistakes in JSON texts of the selected entry. Until they are mended, everything else waits. */
  errorCount: number;
  onChange: (make: (document: object) => object) => void;
  onBreak: (path: string, text: string) => void;
  /** Id of the record that holds the document. */
  parentId: string;
};

/** Edits a document by sections: its entries at the left, the selected one at the right. */
export default function DocumentBuilder(props: Props) {
  const { sections, document, storedDocument, errorCount, onChange, onBreak, parentId } = props;
  const { selected, select } = useSelectedEntry(props);
  const builder = useRef<HTMLDivElement>(null);
  const side = useRef<HTMLElement>(null);
  const focusNext = useNextFocus();
  // Goes up with each added entry that wants a name, so that BuilderPane can tell a second
  // addition from a mere redraw.
  const [added, setAdded] = useState(0);
  // Serves as the key of the home summary, which is therefore mounted anew when the edition
  // changes.
  const { edition } = useEdition(document);
  const hasErrors = errorCount > 0;

  const selectAt = useStableCallback((path?: string, section?: EntrySection) =>
    whenUploaded(() => select(path ? { document, path } : undefined, section)),
  );
  // Looks inside the form at the time of the call, so it has to run after the new entry is drawn.
  // The entry's title comes first; a form without one is searched as a whole.
  const findName = () => {
    const form = builder.current!.querySelector(".builder-form");
    return firstText(form?.querySelector(".entry-title") ?? form);
  };
  const changeAndSelect = useStableCallback(
    (make: (document: object) => Change, section: EntrySection, wantsName?: boolean) =>
      whenUploaded(() => {
        // Run once, and its result is used for both the document and the selection. A second run
        // could come to another path, as a new entry may get a random key.
        const next = make(document);
        onChange(() => next.document);
        select(next, section);
        if (!wantsName) return;
        setAdded((before) => before + 1);
        // On the button that adds an entry, each space of the name would add another one.
        focusNext(findName);
      }),
  );

  // Entries of an array section are drawn from its form, so the parts of that form are loaded
  // before anyone adds or opens one.
  useEffect(() => {
    for (const section of sections) if (section.kind === "array") fetchFields(section.form);
  }, [sections]);

  // Whoever comes back goes on from there, and a day's form doesn't say which day it is of.
  useLayoutEffect(() => {
    side.current!.querySelector("[aria-current]")?.scrollIntoView({ block: "nearest" });
  }, []);

  const naming = useNaming(sections, storedDocument);
  const changeEntry = (entry: SelectedEntry, make: (value: unknown) => unknown, field?: string) => {
    // Filled in by the function given to onChange and read by select below, so onChange has to run
    // that function before it returns.
    let next: Change = { document, path: entry.path };
    onChange((before) => {
      next.document = withEntry(before, entry.path, make(entryAt(before, entry.path)));
      // A changed field can be what the entry is named by. Then naming may put another document
      // and path into next, which is why next.document is returned and not the result of
      // withEntry.
      if (field) next = naming.changed(before, next.document, entry, field);
      return next.document;
    });
    // The id is handed on because the path may no longer be the one the entry was selected by.
    select(next, entry.section, entry.id);
  };

  const entries = () => [...side.current!.querySelectorAll<HTMLElement>("[data-entry]")];
  const indexOf = (path: string) => entries().findIndex((entry) => entry.dataset.entry === path);
  const close = ({ path }: SelectedEntry) =>
    whenUploaded(() => {
      // Deselects first, then looks the entry up by its path. If the list has no such entry, the
      // index is -1 and the lookup gives undefined.
      select();
      focusNext(() => entries()[indexOf(path)]);
    });
  const remove = ({ path }: SelectedEntry) => {
    // Taken before the removal, as the path may belong to the next row afterwards. Removing the
    // second of three entries focuses the former third, now at index 1; removing the third finds
    // nothing at index 2 and falls back to the last one left.
    const index = indexOf(path);
    onChange((before) => removeEntry(before, path));
    select();
    focusNext(() => entries()[index] ?? entries().at(-1));
  };

  return (
    <div ref={builder} className="document-builder">
      <nav ref={side} className="builder-side" inert={hasErrors} onKeyDown={walkEntries}>
        <BuilderHelpButton />
        <BuilderSections
          sections={sections}
          document={document}
          selected={selected?.path}
          onSelect={selectAt}
          onChange={changeAndSelect}
        />
      </nav>
      {selected ? (
        <BuilderPane
          id={selected.id}
          path={selected.path}
          added={added}
          section={selected.section}
          document={document}
          hasErrors={hasErrors}
          parentId={parentId}
          onChange={(make, field) => changeEntry(selected, make, field)}
          onBreak={(text) => onBreak(selected.path, text)}
          onRename={
            naming.keepsKey(selected)
              ? undefined
              : (name) =>
                  changeAndSelect((before) => naming.rename(before, selected.path, name), selected.section)
          }
          onClose={() => close(selected)}
          onRemove={selected.isThere && selected.path !== wholeDocument ? () => remove(selected) : undefined}
        />
      ) : (
        <BuilderHomeSummary key={edition} sections={sections} document={document} />
      )}
    </div>
  );
}

/** Loads what a form is drawn with: a new entry is filled in as soon as it is there. */
function fetchFields(form: readonly FieldSpec[] = []): void {
  // A grouping holds further fields in its opts, so these are walked through as well. A failed
  // load is passed over, since nothing here waits for the result.
  for (const { kind, opts } of form) {
    const { Part } = fieldKindOf(kind);
    Part.fetch?.().catch(() => {});
    if (kind === "grouping") fetchFields(opts as readonly FieldSpec[]);
  }
}
