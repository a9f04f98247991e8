import { createContext, useContext } from "react";
import type { RouteEntry } from "./RouteEntry";

/** What screens take from their address. A place that a menu left open counts as missing. */
export type RouteParams = Partial<Record<string, string>>;

export type CurrentRoute = { row?: RouteEntry; params: RouteParams };

export const CurrentRouteContext = createContext<CurrentRoute>({ params: {} });

export const useCurrentRoute = (): CurrentRoute => useContext(CurrentRouteContext);
