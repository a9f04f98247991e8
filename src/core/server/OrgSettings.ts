import { getPath } from "../support/documents/paths";
import { AppContext } from "./AppContext";

/** Reads what the current org's admins configured. */
export const OrgSettings = {
  path<T>(path: string, standard: T): T {
    return (getPath(AppContext.options, path) as T | undefined) ?? standard;
  },

  setting<T>(name: string, standard: T): T {
    return OrgSettings.path(`settings.${name}`, standard);
  },

  /** The unit of week arithmetic: weeks from Monday, or those of the language. */
  weekMatch(): "isoWeek" | "week" {
    return OrgSettings.setting("week", "monday") === "monday" ? "isoWeek" : "week";
  },
};
