import type { ComponentType } from "react";
import { fetchable } from "../../ui/components/fetchable";
import { retriable } from "../../ui/components/retriable";
import type { CellProps } from "./CellProps";
import type { SettingShapes } from "./faultySetting";
import type { MarkupCellConfig } from "./MarkupCellConfig";

/** All that the client knows of one kind of cell. */
export type CellKind = {
  Part: ComponentType<CellProps>;
  /** Loads the part before it is drawn. */
  fetch: () => Promise<unknown>;
  /** What the kind's settings have to be. A cell with any other says so in place of its content. */
  shapes: SettingShapes;
  /** For the page `/test`, where the data source "entries" holds four weeks of them. */
  samples: readonly MarkupCellConfig[];
};

type Described<Settings> = {
  load: () => Promise<{ default: ComponentType<CellProps<Settings & object>> }>;
  shapes?: SettingShapes<NoInfer<Settings>>;
  samples: readonly (MarkupCellConfig & NoInfer<Settings>)[];
};

/** The component says which settings the kind has; its shapes and samples have to fit. */
export function cellKind<Settings>({ load, shapes = {}, samples }: Described<Settings>): CellKind {
  const Part = fetchable(retriable(load));
  return { Part: Part as unknown as CellKind["Part"], fetch: Part.fetch, shapes, samples };
}
