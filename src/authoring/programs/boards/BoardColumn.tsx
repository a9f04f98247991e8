import type { ComponentProps } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import DropArea from "../../../ui/dragging/DropArea";
import CardList from "./CardList";

type Props = ComponentProps<typeof CardList> & {
  title: string;
  /** How many the title speaks of, where not all of them have a card. */
  count?: number;
  /** Columns without it take nobody in. */
  onDrop?: (participant: ProgramParticipant) => void;
};

/** A column of a board, with its own scrolling list. */
export default function BoardColumn({ title, count, onDrop, ...cards }: Props) {
  const content = (
    <>
      <h3 dir="auto" className="board-title text-truncate">
        {title} ({count ?? cards.people.length})
      </h3>
      <div className="board-cards">
        <CardList {...cards} />
      </div>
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
