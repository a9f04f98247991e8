import { type FocusEvent, useEffect, useRef } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { isFocusLost } from "../../ui/focus/lostFocus";
import InboxLine from "./InboxLine";

type InboxLineListProps = {
  entries: readonly InboxEntry[];
  /** Ids of entries that are on their way to another step. */
  moved: readonly string[];
  /** Lies over the list. */
  opened?: InboxEntry;
  /** It was pressed here, not found open. */
  isPressed: boolean;
  onSelect: (entry: InboxEntry) => void;
};

export default function InboxLineList(props: InboxLineListProps) {
  const { entries, moved, opened, isPressed, onSelect } = props;
  const select = useStableCallback(onSelect);
  const list = useRef<HTMLUListElement>(null);
  const place = useRef<number>(undefined);
  const keepPlace = ({ target }: FocusEvent) => {
    place.current = [...list.current!.children].findIndex((line) => line.contains(target));
  };

  const openedAt = entries.findIndex(({ id }) => id === opened?.id);
  const isFound = opened !== undefined && !isPressed;

  // Whoever comes back to an open entry finds the list behind it where it was.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a list that has just come begins at its top
  useEffect(() => {
    list.current!.children[openedAt]?.scrollIntoView({ block: "center" });
  }, []);

  // They go on from its line, which comes later than the others if something was done with it: the entry's dialog gives
  // the focus back to where it was, and that may be the screen's heading.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the place is that of the line, also once it has left
  useEffect(() => {
    if (isFound) list.current!.children[openedAt]?.querySelector("button")?.focus({ preventScroll: true });
  }, [isFound]);

  // An entry that was worked off takes the focus with it: the next one has its place now.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only then can a line have left, or have been uncovered
  useEffect(() => {
    if (opened || place.current === undefined || !isFocusLost(list.current)) return;
    const lines = list.current!.children;
    lines[Math.min(place.current, lines.length - 1)]?.querySelector("button")?.focus();
  }, [entries.length, opened]);

  return (
    <ul ref={list} className="inbox-lines" onFocus={keepPlace}>
      {entries.map((entry) => (
        <InboxLine key={entry.id} entry={entry} isMoved={moved.includes(entry.id!)} onSelect={select} />
      ))}
    </ul>
  );
}
