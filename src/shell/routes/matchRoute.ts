import { matchPath } from "react-router";
import type { CurrentRoute, RouteParams } from "./CurrentRoute";
import type { RouteEntry } from "./RouteEntry";

/** The first row with a screen that serves the address, and what the address says to the screen. */
export function matchRoute(table: readonly RouteEntry[], pathname: string): CurrentRoute | undefined {
  for (const row of table) {
    const match = row.screen && matchPath({ path: row.path, end: row.exact === true }, pathname);
    if (match) return { row, params: givenParams(match.params) };
  }
  return undefined;
}

/** Menus leave "~" or the placeholder itself (":date") where an entry gives nothing. */
function givenParams(params: RouteParams): RouteParams {
  return Object.fromEntries(
    Object.entries(params)
      .map(([name, text]) => [name, text && decode(text)] as const)
      .filter(([name, text]) => text && text !== "~" && text !== `:${name}`),
  );
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
