/*
 * Shows the configured values of each entry under their labels, read by path from the entry's
 * values.
 */
import { getPath } from "../../../core/support/documents/paths";
import type { GridColumnProps } from "./GridColumn";
import { metricValue } from "./metricValue";

export default function GridMetricsColumn({ column, dispatches }: GridColumnProps) {
  return dispatches.map(({ id, values }) =>
    Object.entries(column.show ?? {}).map(([path, [label, type]]) => {
      // Where metricValue gives undefined, the label is left out too; an empty text would still
      // show it.
      const shown = metricValue(getPath(values, path), type);
      return (
        shown !== undefined && (
          <div key={`${id}:${path}`} className="grid-metric">
            <strong>{label}</strong>
            <br />
            <span dir="auto">{shown}</span>
          </div>
        )
      );
    }),
  );
}
