import { createContext } from "react";
import type { CellProps } from "./CellProps";

/** What the actions of a cell have to know of its page. */
export const CellFrame = createContext<Pick<CellProps, "scope" | "context" | "callback">>({});
