import { useDraggable } from "@dnd-kit/core";
import { type CSSProperties, type ReactNode, useEffect, useId, useLayoutEffect, useRef } from "react";
import { classNames } from "../layout/classNames";
import type { DraggedData } from "./dragData";
import "./dragging.css";

type DraggableItemProps = {
  /** Areas of the same type take it. */
  type: string;
  /** What the area gets, as `{ id }`: an id, or whatever says which item it is. */
  id: unknown;
  label?: string;
  /** Has the focus when it appears: it was put there just now. */
  takesFocus?: boolean;
  className?: string;
  style?: CSSProperties;
  children: ReactNode;
};

/** Something that can be dragged within its `DragScope`. */
export default function DraggableItem(props: DraggableItemProps) {
  const { type, id, label, takesFocus, className, style, children } = props;
  const look = { className: classNames("draggable-item", className), style };
  const preview = (
    <div className="dragged-item">
      <div {...look} style={{ ...style, margin: 0 }}>
        {children}
      </div>
    </div>
  );
  const data: DraggedData = { type, label, payload: { id }, preview };
  const { setNodeRef, setActivatorNodeRef, attributes, listeners, isDragging } = useDraggable({
    id: useId(),
    data,
    // No button: there can be buttons in it.
    attributes: { role: "group" },
  });
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    setNodeRef(element.current);
    // The keys of the buttons in it are theirs.
    setActivatorNodeRef(element.current);
  }, [setNodeRef, setActivatorNodeRef]);
  useEffect(() => {
    if (takesFocus) element.current?.focus();
  }, [takesFocus]);
  return (
    <div
      ref={element}
      {...{ ...attributes, "aria-label": label }}
      {...listeners}
      {...look}
      data-dragged={isDragging || undefined}
    >
      {children}
    </div>
  );
}
