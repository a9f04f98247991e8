import type { ComponentType } from "react";
import { fetchable } from "../../ui/loading/fetchable";
import { retriable } from "../../ui/loading/retriable";
import type { CellProps } from "./CellProps";
import type { CellNeeds, SettingShapes } from "./faultySetting";
import type { MarkupCellConfig } from "./MarkupCellConfig";

/** All that the client knows of one kind of cell. */
export type CellKind = CellNeeds & {
  Part: ComponentType<CellProps>;
  /** Loads the part before it is drawn. */
  fetch: () => Promise<unknown>;
  /** For the page `/test`, where the data source "entries" holds four weeks of them. */
  samples: readonly MarkupCellConfig[];
  /** Words and pictures of the org, in colours that it chose for the page's ground. */
  isWritten?: boolean;
};

type Described<Settings> = Partial<CellNeeds> & {
  load: () => Promise<{ default: ComponentType<CellProps<Settings & object>> }>;
  shapes?: SettingShapes<NoInfer<Settings>>;
  samples: readonly (MarkupCellConfig & NoInfer<Settings>)[];
  isWritten?: boolean;
};

/** The component says which settings the kind has; its shapes and samples have to fit. */
export function cellKind<Settings>({ load, ...described }: Described<Settings>): CellKind {
  const Part = fetchable(retriable(load));
  return {
    shapes: {},
    needs: [],
    ...described,
    Part: Part as unknown as CellKind["Part"],
    fetch: Part.fetch,
  };
}
