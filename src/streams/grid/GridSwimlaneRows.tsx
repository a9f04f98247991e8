import { useMemo } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import type { DaySpan } from "../calendar/daySpan";
import GridDayCells from "./GridDayCells";
import { gridCells } from "./gridCells";
import type { SwimlaneListEntry } from "./SwimlaneListModel";
import "./grid.css";

type GridSwimlaneRowsProps = {
  swimlanes: readonly SwimlaneListEntry[];
  dispatches: readonly Dispatch[];
  days?: DaySpan;
};

export default function GridSwimlaneRows({ swimlanes, dispatches, days }: GridSwimlaneRowsProps) {
  const cells = useMemo(() => gridCells(dispatches, "swimlaneId"), [dispatches]);
  return swimlanes.map(({ id, icon, name }) => (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
    <div key={id} className="grid-row" role="group" aria-labelledby={`row-${id}`}>
      <div className="grid-head">
        <i aria-hidden className={`${IconColorTable.Instance.iconClass(icon) ?? ""} grid-icon`} />
        <small id={`row-${id}`} className="grid-name" dir="auto">
          {name}
        </small>
      </div>
      <GridDayCells id={id!} match="swimlaneId" cells={cells} days={days} />
    </div>
  ));
}
