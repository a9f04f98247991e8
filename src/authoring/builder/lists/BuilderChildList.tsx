/*
 * Shows the groups of one row as sections that open and close, with the items of open groups as
 * buttons that can be dragged onto each other. The caller holds which groups are open; only the
 * drag is kept here. Starting a drag remembers the element, passing over an item marks it as the
 * target, and a drop reads the places of both elements for moveChild. Each drag ends in endDrag,
 * whether or not something was moved.
 */
import { useState } from "react";
import { rowKey } from "../../../core/saving/entryKeys";
import { getPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import FaIcon from "../../../ui/icons/FaIcon";
import type { ChildLists } from "../../sections/BuilderSection";
import { type ChildPlace, moveChild } from "../documentChanges";
import { entryPath } from "../entryPath";
import EntryButton from "./EntryButton";
import type { Selecting } from "./SectionProps";

type Props = Selecting & {
  lists: ChildLists;
  row: unknown;
  /** Of the row. */
  path: string;
  /**
   * Held by the caller, so the same groups can stay open when another row takes the place of this
   * one.
   */
  openGroups: readonly string[];
  onOpen: (groups: readonly string[]) => void;
};

/**
 * Reads a place back from the data attributes of an item, which hold text: "2" becomes the index
 * 2.
 */
const placeOf = ({ dataset }: HTMLElement): ChildPlace => ({
  group: dataset.group!,
  index: Number(dataset.index),
});

/** The lists that the selected row holds, by the names of their groups. */
export default function BuilderChildList(props: Props) {
  const { lists, row, openGroups, onOpen, selected, onSelect, onChange } = props;
  const path = `${props.path}.${lists.path}`;
  // Known by its element: others can change the lists meanwhile.
  const [dragged, setDragged] = useState<HTMLElement>();
  // Path of the item under the pointer during a drag, which sets its data-drop mark.
  const [target, setTarget] = useState<string>();
  // A row without any groups gives an empty list here, and nothing is drawn.
  const groups = Object.entries((getPath(row, lists.path) ?? {}) as Record<string, unknown>);

  const toggle = (group: string) =>
    onOpen(openGroups.includes(group) ? openGroups.filter((open) => open !== group) : [...openGroups, group]);

  const drop = (item: HTMLElement) => {
    // An item that was taken off the page during the drag has no place any more, and one dropped
    // on itself has nowhere to go. Otherwise, item 2 of group "a" dropped on item 0 of group "b"
    // is put ahead of that item.
    if (dragged?.isConnected && dragged !== item) {
      onChange((document) => moveChild(document, path, placeOf(dragged), placeOf(item)), lists);
    }
    endDrag();
  };
  // Runs on dragend too, because a drag let go outside the items brings no drop.
  const endDrag = () => {
    setDragged(undefined);
    setTarget(undefined);
  };

  return (
    <div className="builder-groups">
      {groups.map(([group, items]) => {
        const isOpen = openGroups.includes(group);
        return (
          <section key={group}>
            <button
              type="button"
              className="builder-group"
              aria-expanded={isOpen}
              onClick={() => toggle(group)}
            >
              <FaIcon icon={isOpen ? "far fa-minus-circle" : "far fa-plus-circle"} />
              {group}
            </button>
            {isOpen && Array.isArray(items) && (
              <ul>
                {items.map((item: unknown, index) => {
                  // Skipped here rather than filtered out before, so that the other items keep the
                  // index they have in the document.
                  if (!item) return null;
                  const itemPath = entryPath(entryPath(path, group), index);
                  return (
                    <li
                      key={rowKey(item, index)}
                      draggable
                      data-group={group}
                      data-index={index}
                      data-drop={target === itemPath ? "onto" : undefined}
                      onDragStart={(event) => {
                        // The event bubbles: a draggable element around this list would otherwise
                        // take the drag for its own.
                        event.stopPropagation();
                        event.dataTransfer.effectAllowed = "move";
                        setDragged(event.currentTarget);
                      }}
                      onDragOver={(event) => {
                        // Only a drag that began in this list may land here. For others the
                        // default stays, by which the browser refuses the drop.
                        if (!dragged) return;
                        event.preventDefault();
                        setTarget(itemPath);
                      }}
                      onDrop={({ currentTarget }) => drop(currentTarget)}
                      onDragEnd={endDrag}
                    >
                      <EntryButton
                        path={itemPath}
                        isSelected={itemPath === selected}
                        onClick={() => {
                          // Selecting an item closes the other groups, unlike toggle, which leaves
                          // them as they are.
                          onOpen([group]);
                          onSelect(itemPath, lists);
                        }}
                      >
                        {lists.display?.[0] && asText(getPath(item, lists.display[0]))}
                      </EntryButton>
                    </li>
                  );
                })}
              </ul>
            )}
          </section>
        );
      })}
    </div>
  );
}
