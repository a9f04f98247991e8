import { useDroppable } from "@dnd-kit/core";
import { type CSSProperties, type ReactNode, useId } from "react";
import { classNames } from "../layout/classNames";
import type { DragPayload, DropData } from "./dragData";
import "./dragging.css";

type DropAreaProps<AreaId, ItemId> = {
  type: string;
  id: AreaId;
  label?: string;
  onDrop: (id: AreaId, payload: DragPayload<ItemId>) => void;
  className?: string;
  style?: CSSProperties;
  children?: ReactNode;
};

/** Takes the items of its type that are dropped on it. */
export default function DropArea<AreaId, ItemId = string>(props: DropAreaProps<AreaId, ItemId>) {
  const { type, id, label, onDrop, className, style, children } = props;
  const data: DropData = { type, label, drop: (payload) => onDrop(id, payload as DragPayload<ItemId>) };
  const { setNodeRef, isOver } = useDroppable({ id: useId(), data });
  return (
    <div ref={setNodeRef} className={classNames("drop-area", isOver && "is-over", className)} style={style}>
      {children}
    </div>
  );
}
