import { BaseEdge, type Edge, type EdgeProps, useInternalNode, type XYPosition } from "@xyflow/react";

/** An arrow's way and the place of its label, worked out while the boxes at its ends stood at `from` and `to`. */
type Way = { points: readonly XYPosition[]; label: XYPosition; from: XYPosition; to: XYPosition };

/** An arrow on a way of its own, which bends when the boxes at its ends are moved. */
export default function SummaryArrow({ id, source, target, data, label, markerEnd }: EdgeProps<Edge<Way>>) {
  const start = useInternalNode(source);
  const end = useInternalNode(target);
  if (!data || !start || !end) return null;
  const { points, from, to } = data;
  const first = moved(from, start.internals.positionAbsolute);
  const last = moved(to, end.internals.positionAbsolute);
  /** A place at that part of the way, between 0 and 1. */
  const bent = ({ x, y }: XYPosition, part: number): XYPosition => ({
    x: x + first.x + (last.x - first.x) * part,
    y: y + first.y + (last.y - first.y) * part,
  });
  const middle = bent(data.label, 0.5);
  return (
    <BaseEdge
      id={id}
      path={curve(points.map((point, index) => bent(point, index / (points.length - 1))))}
      label={label}
      labelX={middle.x}
      labelY={middle.y}
      markerEnd={markerEnd}
    />
  );
}

const moved = (before: XYPosition, now: XYPosition): XYPosition => ({
  x: now.x - before.x,
  y: now.y - before.y,
});

/** A smooth line through all points. */
function curve(points: readonly XYPosition[]): string {
  const at = (index: number) => points[Math.min(Math.max(index, 0), points.length - 1)]!;
  const [{ x, y }, ...others] = points as [XYPosition, ...XYPosition[]];
  const parts = others.map((end, index) => {
    const [before, start, after] = [at(index - 1), at(index), at(index + 2)];
    const leave = `${start.x + (end.x - before.x) / 6} ${start.y + (end.y - before.y) / 6}`;
    const arrive = `${end.x - (after.x - start.x) / 6} ${end.y - (after.y - start.y) / 6}`;
    return `C${leave} ${arrive} ${end.x} ${end.y}`;
  });
  return `M${x} ${y}${parts.join("")}`;
}
