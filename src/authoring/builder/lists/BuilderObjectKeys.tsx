/*
 * Lists the entries of an object by their keys and turns selecting, moving and adding into calls
 * of onSelect and onChange. No entry is left out, so a position in the list is also the position
 * that moveKey counts by. Where the keys are groups, adding first opens a menu to choose one,
 * unless the object is still empty.
 */
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { rowKey } from "../../../core/saving/entryKeys";
import type { ObjectSection } from "../../sections/BuilderSection";
import { addProperty, moveKey } from "../documentChanges";
import { entryPath } from "../entryPath";
import EntryList from "./EntryList";
import { keyTexts } from "./entryTexts";
import GroupMenu from "./GroupMenu";
import type { SectionProps } from "./SectionProps";

/** The keys of an object. Where the document holds something else, there is nothing to add to. */
export default function BuilderObjectKeys(props: SectionProps<ObjectSection>) {
  const { section, value, selected, onSelect, onChange } = props;
  // The button that was pressed, to which the menu is anchored; the menu is open as long as this
  // is set.
  const [groupMenu, setGroupMenu] = useState<HTMLElement>();
  const entries = value ?? {};
  if (typeof entries !== "object" || Array.isArray(entries)) return null;
  // Without a key, addProperty tries the section's firstKey and takes a blank key where that is
  // missing or in use.
  const add = (key?: string) =>
    onChange((document) => addProperty(document, section, key), section, Boolean(section.naming));
  // Given to the menu as the groups already in use.
  const keys = Object.keys(entries);
  return (
    <>
      <EntryList
        rows={Object.entries(entries).map(([key, entry]) => ({
          ...keyTexts(section, entry, key),
          path: entryPath(section.path, key),
          key: rowKey(entry, key),
        }))}
        selected={selected}
        onSelect={(path) => onSelect(path, section)}
        onMove={(from, to) => onChange((document) => moveKey(document, section.path, from, to), section)}
        onAdd={(button) => (section.keys === "groups" && keys.length > 0 ? setGroupMenu(button) : add())}
        addText={<FormattedMessage id="button.add-property" defaultMessage="Add property" />}
      />
      {groupMenu && (
        <GroupMenu
          anchor={groupMenu}
          taken={keys}
          onClose={() => setGroupMenu(undefined)}
          onChoose={(group) => {
            setGroupMenu(undefined);
            add(group);
          }}
        />
      )}
    </>
  );
}
