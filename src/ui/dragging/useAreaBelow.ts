import type { CollisionDetection, Over } from "@dnd-kit/core";
import { useEffect, useRef } from "react";
import type { DropData } from "./dragData";

type Situation = Parameters<CollisionDetection>[0];

/**
 * A quick hand lets go before its last move was drawn, and the item would land where it was a moment ago. What
 * counts is the place where the pointer was let go.
 */
export function useAreaBelow(findArea: CollisionDetection) {
  const situation = useRef<Situation>(undefined);
  const released = useRef<Situation["pointerCoordinates"]>(null);
  useEffect(() => {
    const note = ({ clientX: x, clientY: y }: PointerEvent) => {
      released.current = { x, y };
    };
    window.addEventListener("pointerup", note, true);
    return () => window.removeEventListener("pointerup", note, true);
  }, []);

  const watch: CollisionDetection = (now) => {
    situation.current = now;
    return findArea(now);
  };
  /** `over` is what was drawn last. */
  const areaBelow = (over: Over | null): DropData | undefined => {
    const last = situation.current;
    if (!last?.pointerCoordinates || !released.current) return over?.data.current as DropData | undefined;
    const [found] = findArea({ ...last, pointerCoordinates: released.current });
    return last.droppableContainers.find(({ id }) => id === found?.id)?.data.current as DropData | undefined;
  };
  return { watch, areaBelow, pointer: () => situation.current?.pointerCoordinates };
}
