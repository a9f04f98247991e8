import { type ComponentType, useDeferredValue, useState } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DaySpan, SpanDay } from "../calendar/daySpan";
import NewDispatchLauncher from "../calendar/NewDispatchLauncher";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchCardWhite from "../cards/DispatchCardWhite";
import DispatchCompactCard from "../cards/DispatchCompactCard";
import GridAddHotspot from "./GridAddHotspot";
import GridPageCell from "./GridPageCell";
import type { GridRender } from "./GridRender";
import { cellKey, type gridCells, type RowMatch } from "./gridCells";

export type GridDayCellsProps = {
  /** The row's user or swimlane. */
  id: string;
  match: RowMatch;
  cells: ReturnType<typeof gridCells>;
  days?: DaySpan;
  render?: GridRender;
  digest?: string;
};

const none: Dispatch[] = [];

/** A row's cells, one a day. */
export default function GridDayCells(props: GridDayCellsProps) {
  const { id, match, days, render, digest } = props;
  // The list of rows draws at once whatever changes, and a full week would hold up the page.
  const cells = useDeferredValue(props.cells);
  /** The day for which something is being written; one a row. */
  const [writing, setWriting] = useState<string>();
  return days?.days.map((day) => {
    const dispatches = cells.get(cellKey(id, day.label)) ?? none;
    if (render?.widget === "page") {
      return (
        <GridPageCell key={day.label} ls={dispatches} id={render.id} context={id} day={day} digest={digest} />
      );
    }
    return (
      <CardCell
        key={day.label}
        day={day}
        dispatches={dispatches}
        Card={render?.widget === "stream" ? DispatchCardWhite : DispatchCompactCard}
        onAdd={() => setWriting(day.label)}
      >
        {writing === day.label && (
          <NewDispatchLauncher
            active
            date={day.label}
            user={match === "userId" ? id : undefined}
            swimlane={match === "swimlaneId" ? id : undefined}
            close={() => setWriting(undefined)}
          />
        )}
      </CardCell>
    );
  });
}

type CardCellProps = {
  day: SpanDay;
  dispatches: readonly Dispatch[];
  Card: ComponentType<DispatchCardProps>;
  onAdd: () => void;
  children?: React.ReactNode;
};

function CardCell({ day, dispatches, Card, onAdd, children }: CardCellProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the button below does the same
    <div
      className="grid-cell"
      onContextMenu={(event) => {
        event.preventDefault();
        onAdd();
      }}
    >
      {dispatches.map((dispatch) => (
        <div key={dispatch.id} className="fade-in" style={{ animationDuration: "1000ms" }}>
          <Card dispatch={dispatch} />
        </div>
      ))}
      <GridAddHotspot day={day.date} onClick={onAdd} />
      {children}
    </div>
  );
}
