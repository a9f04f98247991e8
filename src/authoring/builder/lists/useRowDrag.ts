import { type DragEvent, useState } from "react";

type Drag = { from: number; gap: number };

/** Lets the rows of a list be dragged. The list hears for all of them; they say their place in `data-row`. */
export function useRowDrag(onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<Drag>();
  const rowOf = ({ target }: DragEvent) => (target as Element).closest<HTMLElement>("[data-row]");
  return {
    /** The row ahead of which the dragged one would land. */
    gap: drag?.gap,
    listeners: {
      onDragStart(event: DragEvent) {
        const from = Number(rowOf(event)?.dataset.row);
        event.dataTransfer.effectAllowed = "move";
        setDrag({ from, gap: from });
      },
      onDragOver(event: DragEvent) {
        const row = rowOf(event);
        if (!drag || !row) return;
        event.preventDefault();
        const { top, height } = row.getBoundingClientRect();
        const gap = Number(row.dataset.row) + (event.clientY > top + height / 2 ? 1 : 0);
        if (gap !== drag.gap) setDrag({ ...drag, gap });
      },
      onDrop(event: DragEvent) {
        if (!drag) return;
        event.preventDefault();
        const to = drag.gap > drag.from ? drag.gap - 1 : drag.gap;
        setDrag(undefined);
        if (to !== drag.from) onMove(drag.from, to);
      },
      onDragEnd: () => setDrag(undefined),
    },
  };
}
