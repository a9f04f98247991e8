import type { ReactNode } from "react";
import DropArea from "../../../ui/dragging/DropArea";
import type { DraggedParticipant } from "./ParticipantCard";

type Props = {
  title: ReactNode;
  /** How many the title speaks of. */
  count: number;
  children: ReactNode;
  /** Columns without it take nobody in. */
  onDrop?: (dragged: DraggedParticipant) => void;
};

/** A column of a board, with its own scrolling list. */
export default function BoardColumn({ title, count, children, onDrop }: Props) {
  const content = (
    <>
      <h3 className="board-title text-truncate">
        {title} ({count})
      </h3>
      <div className="board-cards">{children}</div>
    </>
  );
  if (!onDrop) return <section className="board-column">{content}</section>;
  return (
    <DropArea<undefined, DraggedParticipant>
      type="user"
      id={undefined}
      label={typeof title === "string" ? title : undefined}
      className="board-column"
      onDrop={(_, { id }) => onDrop(id)}
    >
      {content}
    </DropArea>
  );
}
