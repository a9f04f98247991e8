import { useDraggable } from "@dnd-kit/core";
import { type CSSProperties, type ReactNode, useId } from "react";
import { classNames } from "../components/classNames";
import type { DraggedData } from "./dragData";
import "./dragging.css";

export type DraggableItemProps = {
  /** Areas of the same type take it. */
  type: string;
  /** What the area gets, as `{ id }`: an id, or whatever says which item it is. */
  id: unknown;
  label?: string;
  disabled?: boolean;
  className?: string;
  style?: CSSProperties;
  children: ReactNode;
};

/** Something that can be dragged within its `DragScope`. */
export default function DraggableItem(props: DraggableItemProps) {
  const { type, id, label, disabled, className, style, children } = props;
  const look = { className: classNames("draggable-item", className), style };
  const preview = (
    <div className="dragged-item">
      <div {...look} style={{ ...style, margin: 0 }}>
        {children}
      </div>
    </div>
  );
  const data: DraggedData = { type, label, payload: { id }, preview };
  const { setNodeRef, attributes, listeners, isDragging } = useDraggable({
    id: useId(),
    data,
    disabled,
    // No button: there can be buttons in it.
    attributes: { role: "group" },
  });
  return (
    <div
      ref={setNodeRef}
      {...{ ...attributes, "aria-label": label }}
      {...listeners}
      {...look}
      data-dragged={isDragging || undefined}
    >
      {children}
    </div>
  );
}
