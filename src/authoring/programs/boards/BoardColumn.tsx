import type { ReactNode } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import DropArea from "../../../ui/dragging/DropArea";

type Props = {
  title: string;
  /** How many the title speaks of. */
  count: number;
  children: ReactNode;
  /** Columns without it take nobody in. */
  onDrop?: (participant: ProgramParticipant) => void;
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
    <DropArea<undefined, ProgramParticipant>
      type="user"
      id={undefined}
      label={title}
      className="board-column"
      onDrop={(_, { id }) => onDrop(id)}
    >
      {content}
    </DropArea>
  );
}
