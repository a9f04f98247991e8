import { type DragEvent, useState } from "react";

/** The dragged row is known by its element: others can change the list meanwhile. */
type Drag = { row: HTMLElement; gap: number };

const placeOf = (row: HTMLElement) => Number(row.dataset.row);

/** Lets the rows of a list be dragged. The list hears for all of them; they say their place in `data-row`. */
export function useRowDrag(onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<Drag>();
  const rowOf = ({ target }: DragEvent) => (target as Element).closest<HTMLElement>("[data-row]");
  return {
    /** The row ahead of which the dragged one would land. */
    gap: drag?.gap,
    listeners: {
      onDragStart(event: DragEvent) {
        const row = rowOf(event);
        event.dataTransfer.effectAllowed = "move";
        if (row) setDrag({ row, gap: placeOf(row) });
      },
      onDragOver(event: DragEvent) {
        const row = rowOf(event);
        if (!drag || !row) return;
        event.preventDefault();
        const { top, height } = row.getBoundingClientRect();
        const gap = placeOf(row) + (event.clientY > top + height / 2 ? 1 : 0);
        if (gap !== drag.gap) setDrag({ ...drag, gap });
      },
      onDrop(event: DragEvent) {
        if (!drag) return;
        event.preventDefault();
        const from = placeOf(drag.row);
        const to = drag.gap > from ? drag.gap - 1 : drag.gap;
        setDrag(undefined);
        if (drag.row.isConnected && to !== from) onMove(from, to);
      },
      onDragEnd: () => setDrag(undefined),
    },
  };
}
