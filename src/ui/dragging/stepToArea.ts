/*
 * Turns an arrow key into the coordinates of the nearest area in that direction. Enabled areas
 * whose `type` equals that of the dragged item are measured from centre to centre, and the lowest
 * cost wins. Other keys return undefined and keep their default action.
 */
import type { KeyboardCoordinateGetter } from "@dnd-kit/core";

const directions: Partial<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** An arrow key brings the dragged item to the next area in that direction. */
export const stepToArea: KeyboardCoordinateGetter = (event, { context }) => {
  const direction = directions[event.code];
  const { active, collisionRect, droppableContainers, droppableRects, over } = context;
  if (!direction || !active || !collisionRect) return undefined;
  event.preventDefault();
  const [x, y] = direction;
  const from = centre((over && droppableRects.get(over.id)) || collisionRect);
  const steps = droppableContainers.getEnabled().flatMap(({ id, data }) => {
    const rect = droppableRects.get(id);
    if (!rect || id === over?.id || data.current?.type !== active.data.current?.type) return [];
    const to = centre(rect);
    const ahead = (to.x - from.x) * x + (to.y - from.y) * y;
    // For ArrowRight, an area 100 right and 30 down costs 100 + 2 * 30 = 160 and loses to one 150
    // straight ahead.
    const aside = Math.abs((to.x - from.x) * y) + Math.abs((to.y - from.y) * x);
    // What lies straight ahead comes before what is near but aside.
    return ahead > 1 ? [{ to, distance: ahead + 2 * aside }] : [];
  });
  const next = steps.sort((one, other) => one.distance - other.distance)[0];
  // Half the dragged size is taken off, so that centre lands on centre.
  return next && { x: next.to.x - collisionRect.width / 2, y: next.to.y - collisionRect.height / 2 };
};

const centre = (rect: { left: number; top: number; width: number; height: number }) => ({
  x: rect.left + rect.width / 2,
  y: rect.top + rect.height / 2,
});
