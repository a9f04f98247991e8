import { type ReactNode, useEffect, useRef, useState } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";

type Props = {
  people: readonly ProgramParticipant[];
  card: (participant: ProgramParticipant) => ReactNode;
  /** Was put here just now, and gets the focus. */
  moved?: string | null;
};

const blockSize = 20;
/** Pixels of a card with the gap below it, until it is drawn. */
const usualHeight = 80;
/** Pixels beyond both edges within which cards are drawn. */
const reach = 600;

/**
 * The cards of a column, which may be thousands: only those near to what is in sight are drawn. Of the others the names
 * stand there, for the browser's search and for screen readers.
 */
export default function CardList({ people, ...shared }: Props) {
  const starts = Array.from(
    { length: Math.ceil(people.length / blockSize) },
    (_, index) => index * blockSize,
  );
  return starts.map((start) => (
    <Block key={start} people={people.slice(start, start + blockSize)} isFirst={start === 0} {...shared} />
  ));
}

function Block({ people, card, moved, isFirst }: Props & { isFirst: boolean }) {
  const element = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(isFirst);

  useEffect(() => {
    const block = element.current!;
    const watch = new IntersectionObserver(
      (entries) => {
        // A card that is being dragged, or has the focus, would be lost.
        const isInUse = block.matches(":focus-within, :has([data-dragged])");
        setNear(entries.at(-1)!.isIntersecting || isInUse);
      },
      { root: block.parentElement, rootMargin: `${reach}px 0px` },
    );
    watch.observe(block);
    return () => watch.disconnect();
  }, []);

  if (!isNear && people.some(({ userId }) => userId === moved)) setNear(true);
  return (
    <div ref={element}>
      {people.map((participant) =>
        isNear ? (
          card(participant)
        ) : (
          <div key={participant.userId} className="text-truncate" style={{ height: usualHeight }}>
            {participant.displayName}
          </div>
        ),
      )}
    </div>
  );
}
