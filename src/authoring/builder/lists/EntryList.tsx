/*
 * Shows entries as rows that can be picked, moved and added to, while the caller owns the order.
 * Dragging, through useRowDrag, and Alt with an arrow key both end in `onMove` with the old and
 * the new place. The rows come back in their new order through the props, so this list keeps no
 * copy of them. Whatever is passed as `below` is drawn inside the row with the same path.
 */
import { Button } from "@mui/material";
import { type KeyboardEvent, type ReactNode, useRef } from "react";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import { scrollBackTo } from "../../../ui/forms/scrollBackTo";
import BuilderDragRow from "./BuilderDragRow";
import type { EntryTexts } from "./entryTexts";
import { useRowDrag } from "./useRowDrag";

type Props = {
  rows: readonly (EntryTexts & { path: string; key: string | number })[];
  selected?: string;
  onSelect: (path: string) => void;
  /** Gets places among the rows. */
  onMove: (from: number, to: number) => void;
  onAdd: (button: HTMLElement) => void;
  /** What the button says that adds an entry. */
  addText: ReactNode;
  /** Stands below the row that it belongs to. */
  below?: { path: string; content: ReactNode };
};

/** Entries that can be put into another order: by dragging them, or with Alt and the arrow keys. */
export default function EntryList(props: Props) {
  const { rows, selected, onMove, onAdd, addText, below } = props;
  const list = useRef<HTMLUListElement>(null);
  const focusNext = useNextFocus();
  const select = useStableCallback(props.onSelect);
  const { gap, listeners } = useRowDrag(onMove);
  // Tab needs one row to stop at, so the first row stands in when the selection lies outside this
  // list.
  const tabStop = rows.some(({ path }) => path === selected) ? selected : rows[0]?.path;

  function moveByKey(event: KeyboardEvent) {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    const from = rows.findIndex(({ path }) => path === (event.target as HTMLElement).dataset.entry);
    const to = from + (step ?? 0);
    // Keys pressed in something other than a row's own button give -1. At the ends there is no row
    // to change with: from 2 in a list of three, ArrowDown gives 3, and nothing moves.
    if (!event.altKey || !step || from < 0 || !rows[to]) return;
    event.preventDefault();
    onMove(from, to);
    // Looked up by the new place, since the moved entry is to keep the focus.
    focusNext(() => list.current?.querySelectorAll<HTMLElement>("[data-row] > .builder-entry")[to]);
  }

  function add(button: HTMLElement) {
    // Measured before `onAdd`, as a new row above the button would push it down.
    const { top } = button.getBoundingClientRect();
    onAdd(button);
    focusNext(() => {
      scrollBackTo(top, button);
      return null;
    });
  }

  return (
    <>
      <ul ref={list} {...listeners} onKeyDown={moveByKey}>
        {rows.map(({ path, key, title, details }, index) => (
          <BuilderDragRow
            key={key}
            path={path}
            title={title}
            details={details}
            index={index}
            isSelected={path === selected}
            isTabStop={path === tabStop}
            drop={gap === index ? "before" : gap === rows.length && gap === index + 1 ? "after" : undefined}
            onClick={select}
          >
            {path === below?.path && below.content}
          </BuilderDragRow>
        ))}
      </ul>
      <Button
        size="small"
        color="inherit"
        className="builder-add"
        onClick={({ currentTarget }) => add(currentTarget)}
      >
        + {addText}
      </Button>
    </>
  );
}
