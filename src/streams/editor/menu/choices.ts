import { ListFilters } from "../../../core/server/ListFilters";
import { SessionService } from "../../../core/server/SessionService";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";

// What a tracker lets people choose for its dispatches.

/** Members write with the trackers that they were given, unless the chosen one names others. */
export function offeredTrackers({ trackerSelection, trackers }: TrackerOptions, { trackerId }: Dispatch) {
  const session = SessionService.Instance;
  const all = session.getTrackerList();
  const current = all.filter(({ id }) => id === trackerId);
  const offered = () => {
    switch (trackerSelection) {
      case "none":
        return [];
      case "linked":
      case "locked":
        return ListFilters.filterHandle(all, trackers ?? []);
      default:
        return ListFilters.filterSecurityList(all, session.getTrackerLinks());
    }
  };
  return ListFilters.uniqueAndSorted([...offered(), ...current]);
}

export function offeredSwimlanes({ swimlaneSelection, swimlanes }: TrackerOptions, swimlaneId?: string) {
  const all = SessionService.Instance.getSwimlaneAsPost();
  const current = all.filter(({ id }) => id === swimlaneId);
  const offered = () => {
    switch (swimlaneSelection) {
      case "none":
        return [];
      case "linked":
      case "selected":
        return ListFilters.filterHandle(all, swimlanes ?? []);
      default:
        return all;
    }
  };
  return ListFilters.uniqueAndSorted([...offered(), ...current]);
}

export function offersDirectory({ userDirectory = "available", userCondition }: TrackerOptions): boolean {
  if (userDirectory === "rule") return RuleEngine.run(userCondition || "false", {});
  return userDirectory === "available" || userDirectory === "enabled";
}

export function offersParticipants({ participants }: TrackerOptions): boolean {
  const { setting, rule } = participants ?? {};
  return setting === "available" || (setting === "rule" && RuleEngine.run(rule, {}));
}
