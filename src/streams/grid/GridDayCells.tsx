import { type ComponentType, memo, type SyntheticEvent, useDeferredValue, useState } from "react";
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

type GridDayCellsProps = {
  /** The row's user or swimlane. */
  id: string;
  match: RowMatch;
  /** Missing while the dispatches aren't known. */
  cells?: ReturnType<typeof gridCells>;
  days?: DaySpan;
  render?: GridRender;
  digest?: string;
};

const none: Dispatch[] = [];

/** A row's cells, one a day. */
export default function GridDayCells(props: GridDayCellsProps) {
  const { id, match, render, digest } = props;
  // The list of rows draws at once whatever changes, and a full week would hold up the page.
  const cells = useDeferredValue(props.cells);
  const days = useDeferredValue(props.days);
  return days?.days.map((day) => {
    const dispatches = cells?.get(cellKey(id, day.label)) ?? none;
    return render?.widget === "page" ? (
      <GridPageCell
        key={day.label}
        ls={cells ? dispatches : null}
        id={render.id}
        context={id}
        day={day}
        digest={digest}
      />
    ) : (
      <CardCell
        key={day.label}
        id={id}
        match={match}
        day={day}
        dispatches={dispatches}
        Card={render?.widget === "stream" ? DispatchCardWhite : DispatchCompactCard}
      />
    );
  });
}

type CardCellProps = Pick<GridDayCellsProps, "id" | "match"> & {
  day: SpanDay;
  dispatches: readonly Dispatch[];
  Card: ComponentType<DispatchCardProps>;
};

const CardCell = memo(function CardCell({ id, match, day, dispatches, Card }: CardCellProps) {
  const [isWriting, setWriting] = useState(false);
  const write = (event: SyntheticEvent) => {
    event.preventDefault();
    setWriting(true);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the button below does the same
    <div className="grid-cell" onContextMenu={write}>
      {dispatches.length > 0 && (
        // Without the button, which names its day itself.
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
        <div className="fade-in" role="group" aria-label={day.date.format("dddd, LL")}>
          {dispatches.map((dispatch) => (
            <Card key={dispatch.id} dispatch={dispatch} />
          ))}
        </div>
      )}
      <GridAddHotspot day={day.date} onClick={write} />
      {isWriting && (
        <NewDispatchLauncher
          active
          date={day.label}
          user={match === "userId" ? id : undefined}
          swimlane={match === "swimlaneId" ? id : undefined}
          close={() => setWriting(false)}
        />
      )}
    </div>
  );
});
