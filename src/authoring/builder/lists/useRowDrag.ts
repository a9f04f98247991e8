import { type DragEvent, useEffect, useState } from "react";
import { useStableCallback } from "../../../core/support/state/useStableCallback";

/** The dragged row is known by its element: others can change the list meanwhile. */
type Drag = {
  row: HTMLElement;
  /** The row ahead of which it would land. */
  gap?: number;
};

/** A hand that goes a little too far means the first or the last place, which are thin. */
const reach = 48;

const placeOf = (row: HTMLElement) => Number(row.dataset.row);
const rowOf = (target: EventTarget | null) => (target as Element).closest<HTMLElement>("[data-row]");

function gapAt({ target, clientX, clientY }: MouseEvent, list: HTMLElement): number | undefined {
  const row = rowOf(target);
  if (row?.parentElement === list) {
    const { top, height } = row.getBoundingClientRect();
    return placeOf(row) + (clientY > top + height / 2 ? 1 : 0);
  }
  const { left, right, top, bottom } = list.getBoundingClientRect();
  if (clientX < left || clientX > right) return undefined;
  if (clientY <= top && clientY > top - reach) return 0;
  return clientY >= bottom && clientY < bottom + reach ? list.children.length : undefined;
}

/** Lets the rows of a list be dragged. The list hears for all of them; they say their place in `data-row`. */
export function useRowDrag(onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<Drag>();
  const isDragging = drag !== undefined;

  const follow = useStableCallback((event: MouseEvent) => {
    const list = drag?.row.parentElement;
    if (!list) return;
    const gap = gapAt(event, list);
    if (gap !== undefined) event.preventDefault();
    if (gap !== drag.gap) setDrag({ ...drag, gap });
  });
  const drop = useStableCallback((event: MouseEvent) => {
    if (drag?.gap === undefined) return;
    event.preventDefault();
    const from = placeOf(drag.row);
    const to = drag.gap > from ? drag.gap - 1 : drag.gap;
    setDrag(undefined);
    if (drag.row.isConnected && to !== from) onMove(from, to);
  });
  useEffect(() => {
    if (!isDragging) return;
    document.addEventListener("dragover", follow);
    document.addEventListener("drop", drop);
    return () => {
      document.removeEventListener("dragover", follow);
      document.removeEventListener("drop", drop);
    };
  }, [isDragging, follow, drop]);

  return {
    gap: drag?.gap,
    listeners: {
      onDragStart(event: DragEvent) {
        const row = rowOf(event.target);
        event.dataTransfer.effectAllowed = "move";
        if (row) setDrag({ row, gap: placeOf(row) });
      },
      onDragEnd: () => setDrag(undefined),
    },
  };
}
