import { AppContext } from "../../core/server/AppContext";

/** For editors, forms and behaviours: what is written on the page of another person, or in their row of a grid, is theirs. */
export const writtenFor = (context: string | undefined): { user?: string } =>
  context && context !== AppContext.userId ? { user: context } : {};
