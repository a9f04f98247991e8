import {
  type Active,
  type CollisionDetection,
  DndContext,
  DragOverlay,
  KeyboardSensor,
  MouseSensor,
  type Over,
  pointerWithin,
  rectIntersection,
  TouchSensor,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { type ReactNode, useState } from "react";
import { useIntl } from "react-intl";
import type { DraggedData, DropData } from "./dragData";
import { scrollToLeft } from "./scrollToLeft";
import { stepToArea } from "./stepToArea";
import { useAreaBelow } from "./useAreaBelow";

/** Items find only areas of their own type. */
const findArea: CollisionDetection = (situation) => {
  const { type } = situation.active.data.current as DraggedData;
  const areas = situation.droppableContainers.filter(({ data }) => data.current?.type === type);
  const narrowed = { ...situation, droppableContainers: areas };
  const pointer = situation.pointerCoordinates;
  // Without a pointer, the place of the item itself counts.
  if (!pointer) return rectIntersection(narrowed);
  // Nobody means an area that is scrolled out of sight below the pointer.
  const inSight = new Set(document.elementsFromPoint(pointer.x, pointer.y));
  return pointerWithin(narrowed).filter(({ id }) => {
    const node = areas.find((area) => area.id === id)?.node.current;
    return node && inSight.has(node);
  });
};

/** Near its edges a list scrolls by itself, but not the one that things are only taken from. */
const autoScroll = {
  canScroll: (list: Element) => Boolean(list.closest(".drop-area") ?? list.querySelector(".drop-area")),
};

const dragged = (active: Active) => active.data.current as DraggedData;
const areaOf = (over: Over | null) => over?.data.current as DropData | undefined;

/**
 * A board in which a `DraggableItem` can be put into a `DropArea` of its type: with the mouse, with a finger that
 * rests on it first, or by keyboard (space, arrow keys, space).
 */
export default function DragScope({ children }: { children: ReactNode }) {
  const { formatMessage } = useIntl();
  const [preview, setPreview] = useState<ReactNode>();
  const { watch, areaBelow, pointer } = useAreaBelow(findArea);
  const sensors = useSensors(
    // A click stays a click, and a finger still scrolls.
    useSensor(MouseSensor, { activationConstraint: { distance: 6 } }),
    useSensor(TouchSensor, { activationConstraint: { delay: 200, tolerance: 8 } }),
    useSensor(KeyboardSensor, { coordinateGetter: stepToArea }),
  );
  const name = (active: Active) => dragged(active).label ?? "";
  const announcements = {
    onDragStart: ({ active }: { active: Active }) =>
      formatMessage({ id: "drag.picked-up", defaultMessage: "Picked up {name}" }, { name: name(active) }),
    onDragOver: ({ over }: { over: Over | null }) => areaOf(over)?.label,
    onDragEnd: ({ active, over }: { active: Active; over: Over | null }) =>
      over
        ? formatMessage(
            { id: "drag.dropped", defaultMessage: "Put {name} into {area}" },
            { name: name(active), area: areaOf(over)?.label ?? "" },
          )
        : formatMessage(
            { id: "drag.back", defaultMessage: "{name} is back in its place" },
            { name: name(active) },
          ),
    onDragCancel: ({ active }: { active: Active }) =>
      formatMessage(
        { id: "drag.back", defaultMessage: "{name} is back in its place" },
        { name: name(active) },
      ),
  };
  const screenReaderInstructions = {
    draggable: formatMessage({
      id: "drag.help",
      defaultMessage: "Space picks up and puts down, the arrow keys move, Escape puts back.",
    }),
  };
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={watch}
      autoScroll={autoScroll}
      // What has changed its area is drawn anew there, and something else may stand in its old place by then.
      accessibility={{ announcements, screenReaderInstructions, restoreFocus: false }}
      onDragStart={({ active }) => setPreview(dragged(active).preview)}
      onDragMove={({ delta }) => {
        const place = pointer();
        if (document.dir === "rtl" && place && delta.x < 0) scrollToLeft(place);
      }}
      onDragCancel={() => setPreview(undefined)}
      onDragEnd={({ active, over }) => {
        setPreview(undefined);
        areaBelow(over)?.drop(dragged(active).payload);
      }}
    >
      {children}
      <DragOverlay dropAnimation={null}>{preview}</DragOverlay>
    </DndContext>
  );
}
