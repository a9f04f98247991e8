/*
 * Lists the rows of an array in the document and turns selecting, moving and adding into calls of
 * onSelect and onChange. Changes are passed as functions of the document, so they work on the
 * document they are given and not on the rows drawn here. Where the section has child lists, the
 * row that is selected, or that holds the selected entry, shows them below itself.
 */
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { rowKey } from "../../../core/saving/entryKeys";
import type { ArraySection } from "../../sections/BuilderSection";
import { addRow, moveRow } from "../documentChanges";
import { entryPath } from "../entryPath";
import BuilderChildList from "./BuilderChildList";
import EntryList from "./EntryList";
import { rowTexts } from "./entryTexts";
import type { SectionProps } from "./SectionProps";

/** The rows of a list. Where the document holds something else, there is nothing to add to. */
export default function BuilderArrayList(props: SectionProps<ArraySection>) {
  const { section, selected, onSelect, onChange } = props;
  const value = props.value ?? [];
  // Kept here for all rows, so that the next one shows the same groups.
  const [openGroups, setOpenGroups] = useState<readonly string[]>([]);
  if (!Array.isArray(value)) return null;
  // Empty rows such as null are left out only after each row got its index, so paths and moves
  // still fit the document. In [a, null, b] the second row shown has index 2, and dragging it to
  // the top calls moveRow with 2 and 0, not 1 and 0.
  const rows = value
    .map((row: unknown, index) => ({
      ...rowTexts(section, row, index),
      row,
      index,
      path: entryPath(section.path, index),
      key: rowKey(row, index),
    }))
    .filter(({ row }) => row);
  // A selected child keeps its row open, since its path goes on from the row's path with a dot.
  const open = rows.find(({ path }) => selected === path || selected?.startsWith(`${path}.`));
  return (
    <EntryList
      rows={rows}
      selected={selected}
      onSelect={(path) => onSelect(path, section)}
      onMove={(from, to) =>
        onChange((document) => moveRow(document, section.path, rows[from]!.index, rows[to]!.index), section)
      }
      onAdd={() => onChange((document) => addRow(document, section), section, true)}
      addText={<FormattedMessage id="button.add-row" defaultMessage="Add row" />}
      below={
        section.children &&
        open && {
          path: open.path,
          content: (
            <BuilderChildList
              lists={section.children}
              row={open.row}
              path={open.path}
              openGroups={openGroups}
              onOpen={setOpenGroups}
              selected={selected}
              onSelect={onSelect}
              onChange={onChange}
            />
          ),
        }
      }
    />
  );
}
