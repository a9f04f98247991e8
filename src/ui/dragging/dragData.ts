import type { ReactNode } from "react";

/** What a dragged item carries. */
export type DragPayload<Id = string> = { id: Id };

export type DraggedData = {
  type: string;
  /** What people call it; read out while it is moved by keyboard. */
  label?: string;
  payload: DragPayload<unknown>;
  preview: ReactNode;
};

export type DropData = {
  type: string;
  label?: string;
  drop: (payload: DragPayload<unknown>) => void;
};
