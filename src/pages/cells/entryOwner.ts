import { AppContext } from "../../core/server/AppContext";

/** Whom a new entry is for where its page is about somebody else, as on a board of people. */
export const entryOwner = (context?: string) => (context === AppContext.userId ? undefined : context);
