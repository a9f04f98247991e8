import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import type { Dispatch } from "../record/Dispatch";
import type { TrackerFormProperty } from "./TrackerFormProperty";

type GroupStatus = Readonly<Record<string, boolean>>;

export type GroupState = {
  data: Record<string, unknown>;
  metrics: readonly TrackerFormProperty[];
  groupConfig?: readonly { group?: string; complete?: string }[];
  groupStatus: GroupStatus;
};

/** Which groups are done: that of the property `key`, or all of them. A group without a rule entry has no status. */
export function processGroup(state: GroupState, dispatch?: Dispatch, key?: string): GroupStatus {
  const { data, metrics, groupConfig, groupStatus } = state;
  const considered = key === undefined ? metrics : metrics.filter(({ $api }) => $api === key);
  const status = { ...groupStatus };
  for (const name of new Set(considered.map(({ $group }) => $group))) {
    const config = name && groupConfig?.find(({ group }) => group === name);
    // The dispatch may still hold the values of before; the rule is about what stands in the form.
    if (config) {
      status[name] = RuleEngine.run(config.complete, {
        values: data,
        dispatch: dispatch && { ...dispatch, values: data },
      });
    }
  }
  return status;
}
