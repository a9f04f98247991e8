import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { AppContext } from "../server/AppContext";
import { OrgConfig } from "./OrgConfig";

/** Decides which actions a dispatch offers to the signed-in person. */
export const DispatchActionIcons = {
  Comment: "comment",
  Like: "like",
  Bookmark: "bookmark",
  TaskGlobal: "task-global",
  TaskLocal: "task-local",

  /** By action name; what is missing is not offered. `userId` is the dispatch's author. */
  iconMap(userId: string | null | undefined, values?: object | null): Record<string, boolean> {
    const actions =
      OrgConfig.generalConfig(AppContext.groups).dispatchActions ??
      OrgConfig.getDefault("general").dispatchActions ??
      [];
    return Object.fromEntries(
      actions.map(({ action, condition }) => [action, RuleEngine.run(condition, { userId, values })]),
    );
  },
} as const;
