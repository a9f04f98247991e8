import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import type { ScheduleMatchSpec } from "../schedule/ScheduleMatcher";

export type TaskLine = {
  title?: string;
  /** "singleton": done by one entry; anything else counts entries. */
  mode?: string;
  filter?: ScheduleMatchSpec;
  /** Decides whether what was written completes the task. Without it, the first entry does. */
  complete?: string;
  action?: "add" | "open" | "edit" | (string & {});
  /** Of a new entry: its tracker, and what it begins with. */
  tracker?: string;
  merge?: Record<string, unknown>;
  iconNew?: string;
  iconActive?: string;
  iconComplete?: string;
};

/** A single entry that isn't complete yet makes its task active. */
export function taskState(
  { mode, complete }: TaskLine,
  matches: readonly Dispatch[],
): "new" | "active" | "complete" {
  const [first] = matches;
  if (mode !== "singleton") {
    const isComplete = complete ? RuleEngine.run(complete, { values: { count: matches.length } }) : first;
    return isComplete ? "complete" : "new";
  }
  if (!first) return "new";
  const dispatch = { ...first, values: { $count: matches.length, ...first.values } };
  return RuleEngine.run(complete, { dispatch }) ? "complete" : "active";
}
