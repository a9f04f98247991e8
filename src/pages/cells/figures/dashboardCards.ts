import { shownNumber } from "../../../expressions/templates/shownNumber";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import type { DataConnection, SeriesFold } from "../series/DataSeries";

export type DashboardConnection = DataConnection & {
  options?: {
    background?: string;
    image?: string;
    /** What to do, and what to say once it is done. */
    instruction?: string;
    complete?: string;
    /** What the number means: for 0, for 1, and after any larger one. */
    zero?: string;
    singular?: string;
    plural?: string;
    /** The entry that a tap begins. */
    dispatch?: DispatchEditorOptions;
    ifComplete?: "show" | "hide";
  };
};

export type DashboardCardData = {
  index: number;
  connection: DashboardConnection;
  value: number;
  isComplete: boolean;
};

/** What is still to do comes first. */
export function dashboardCards({ series, labels }: SeriesFold<DashboardConnection>): DashboardCardData[] {
  const key = labels?.[0]?.key;
  if (key === undefined) return [];
  const cards = series.flatMap((connection, index) => {
    const { dataAll, options } = connection;
    const state = dataAll?.states?.[key] ?? false;
    if (!dataAll || typeof state !== "boolean" || (state && options?.ifComplete === "hide")) return [];
    const value = shownNumber(dataAll.values[key] ?? connection.default ?? 0);
    return [{ index, connection, value, isComplete: state }];
  });
  return [...cards.filter(({ isComplete }) => !isComplete), ...cards.filter(({ isComplete }) => isComplete)];
}

export function statusText(value: number, options: DashboardConnection["options"] = {}): string | undefined {
  if (value === 0) return options.zero;
  if (value === 1) return options.singular;
  return value > 1 && options.plural ? `${value} ${options.plural}` : undefined;
}
