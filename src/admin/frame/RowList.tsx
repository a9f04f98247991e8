import {
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import LongList from "../../ui/lists/LongList";

export type RowListHandle = {
  focus(id?: string): void;
  /** The row that takes the focus when this one goes. */
  neighbourOf(id: string): string | undefined;
};

type Row = { id: string };

type Props<Of extends Row> = {
  rows: readonly Of[];
  /** The row that stands for what is shown beside the list. */
  selected?: string;
  label: string;
  /** What a row draws; it puts `tabIndex` onto the one element that takes the focus. */
  renderRow: (row: Of, tabIndex: 0 | -1) => ReactNode;
  /** What further keys do with the row that has the focus. Answers whether it took the key. */
  onKey?: (key: string, row: Of) => boolean;
  onEndReached?: () => void;
  place?: StateSnapshot;
  onLeave?: (place?: StateSnapshot) => void;
  ref?: Ref<RowListHandle>;
};

const steps: Record<string, number> = {
  ArrowDown: 1,
  ArrowUp: -1,
  PageDown: 15,
  PageUp: -15,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

const rowIdOf = (element: EventTarget) =>
  (element as Element).closest<HTMLElement>("[data-row]")?.dataset.row;

/** Rows of which the keyboard reaches one by Tab and the others by the arrows. Only those in sight are drawn. */
export default function RowList<Of extends Row>(props: Props<Of>) {
  const { rows, selected, label, renderRow, onKey, onEndReached, place, onLeave, ref } = props;
  const list = useRef<VirtuosoHandle>(null);
  const box = useRef<HTMLDivElement>(null);
  const [focused, setFocused] = useState<string>();

  const indexOf = (id?: string) => rows.findIndex((row) => row.id === id);
  const selectedAt = indexOf(selected);
  const tabStop = indexOf(focused) >= 0 ? focused : (rows[selectedAt] ?? rows[0])?.id;

  // A new record's row may be anywhere in the list, and come later. Whoever reads on may come across the selected one:
  // they stay where they are.
  const isFirst = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: follows the selection, not each change of the rows
  useEffect(() => {
    const keepsPlace = isFirst.current && place;
    isFirst.current = false;
    if (selectedAt >= 0 && !keepsPlace) list.current?.scrollIntoView({ index: selectedAt });
  }, [selected, !onEndReached && selectedAt >= 0]);

  const focusAt = (index: number) => {
    const row = rows[Math.min(Math.max(index, 0), rows.length - 1)];
    if (!row) return;
    const drawn = () =>
      box.current?.querySelector<HTMLElement>(`[data-row="${CSS.escape(row.id)}"] [tabindex]`);
    setFocused(row.id);
    // The next key may follow at once.
    const target = drawn();
    if (target) target.focus();
    else list.current?.scrollIntoView({ index: rows.indexOf(row), done: () => drawn()?.focus() });
  };
  useImperativeHandle(ref, () => ({
    focus: (id = tabStop) => focusAt(indexOf(id)),
    neighbourOf: (id) => (rows[indexOf(id) + 1] ?? rows[indexOf(id) - 1])?.id,
  }));

  const handleKey = (event: KeyboardEvent) => {
    const index = indexOf(rowIdOf(event.target));
    if (index < 0 || event.ctrlKey || event.metaKey || event.altKey) return;
    const step = steps[event.key];
    if (step) focusAt(index + step);
    else if (!onKey?.(event.key, rows[index]!)) return;
    event.preventDefault();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the rows take the keys; this hears them for all
    <div
      ref={box}
      className="row-list"
      onKeyDown={handleKey}
      onFocus={({ target }) => setFocused(rowIdOf(target))}
    >
      <LongList
        ref={list}
        items={rows}
        rowHeight={36}
        label={label}
        place={place}
        onLeave={onLeave}
        onEndReached={onEndReached}
        renderItem={(row) => <div data-row={row.id}>{renderRow(row, row.id === tabStop ? 0 : -1)}</div>}
      />
    </div>
  );
}
