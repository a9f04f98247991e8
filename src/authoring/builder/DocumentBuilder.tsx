import { useRef, useState } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { useNextFocus } from "../../ui/forms/useNextFocus";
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

type Props = {
  sections: readonly BuilderSection[];
  document: object;
  /** As it was saved last. */
  storedDocument?: object;
  /** A new one makes the editors begin anew: the document was changed elsewhere. */
  edition: number;
  /** Mistakes in JSON texts of the selected entry. Until they are mended, everything else waits. */
  errorCount: number;
  onChange: (make: (document: object) => object) => void;
  onBreak: (path: string, text: string) => void;
  /** Id of the record that holds the document. */
  parentId: string;
};

type Selection = {
  path: string;
  /** The path that it had when it was selected. */
  id: string;
  section: EntrySection;
};

/** Edits a document by sections: its entries at the left, the selected one at the right. */
export default function DocumentBuilder(props: Props) {
  const { sections, document, storedDocument, edition, errorCount, onChange, onBreak, parentId } = props;
  const [chosen, setChosen] = useState<Selection>();
  const side = useRef<HTMLElement>(null);
  const focusNext = useNextFocus();
  const hasErrors = errorCount > 0;
  const hasEntry = chosen !== undefined && entryAt(document, chosen.path) !== undefined;
  // What was selected can be gone since, when changes are discarded. Single values needn't be there yet.
  const selected = hasEntry || chosen?.section.kind === "properties" ? chosen : undefined;

  const select = useStableCallback((path?: string, section?: EntrySection) =>
    setChosen(path && section ? { path, id: path, section } : undefined),
  );
  const changeAndSelect = useStableCallback((make: (document: object) => Change, section: EntrySection) => {
    const next = make(document);
    onChange(() => next.document);
    select(next.path, section);
  });

  const naming = useNaming(sections, storedDocument);
  const change = (entry: Selection, make: (value: unknown) => unknown, field?: string) => {
    let { path } = entry;
    onChange((before) => {
      const after = withEntry(before, path, make(entryAt(before, path)));
      if (!field) return after;
      const next = naming.changed(before, after, entry, field);
      path = next.path;
      return next.document;
    });
    // Its fields stay the same while its key changes.
    if (path !== entry.path) setChosen({ ...entry, path });
  };

  const entries = () => [...side.current!.querySelectorAll<HTMLElement>("[data-entry]")];
  const placeOf = (path: string) => entries().findIndex((entry) => entry.dataset.entry === path);
  const close = ({ path }: Selection) => {
    select();
    focusNext(() => entries()[placeOf(path)]);
  };
  const remove = ({ path }: Selection) => {
    const place = placeOf(path);
    onChange((before) => removeEntry(before, path));
    select();
    focusNext(() => entries()[place] ?? entries().at(-1));
  };

  return (
    <div className="document-builder">
      <nav ref={side} className="builder-side" inert={hasErrors} onKeyDown={walkEntries}>
        <BuilderHelpButton />
        <BuilderSections
          sections={sections}
          document={document}
          selected={selected?.path}
          onSelect={select}
          onChange={changeAndSelect}
        />
      </nav>
      {selected ? (
        <BuilderPane
          {...selected}
          document={document}
          edition={edition}
          hasErrors={hasErrors}
          parentId={parentId}
          onChange={(make, field) => change(selected, make, field)}
          onBreak={(text) => onBreak(selected.path, text)}
          onRename={
            naming.keepsKey(selected)
              ? undefined
              : (name) =>
                  changeAndSelect((before) => naming.rename(before, selected.path, name), selected.section)
          }
          onClose={() => close(selected)}
          onRemove={hasEntry && selected.path !== wholeDocument ? () => remove(selected) : undefined}
        />
      ) : (
        <BuilderHomeSummary key={edition} sections={sections} document={document} />
      )}
    </div>
  );
}
