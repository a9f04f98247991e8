import type { InboxEntry, Org } from "./records";

export type WorkflowStep = {
  name?: string;
  nameStyle?: string;
  description?: string;
  /** "retired": an entry that gets here has left the inbox. */
  status?: string;
};

/** What a workflow rule's body says, by the key of the step. */
export type WorkflowDefinition = Record<string, { step?: WorkflowStep & Record<string, unknown> }>;

export function stepOf(org: Org, { ruleId, ruleStep }: Pick<InboxEntry, "ruleId" | "ruleStep">) {
  const rule = org.records.rules.find(({ id }) => id === ruleId);
  const definition: WorkflowDefinition = JSON.parse(String(rule?.body || "{}"));
  return definition[ruleStep]?.step ?? {};
}

/** What an entry shows of the step at which it stands. */
export function shownOf({ name = "", nameStyle = "secondary", description = "", status }: WorkflowStep) {
  return { name, nameStyle, description, status: status ?? "active" };
}

export function moveEntry(org: Org, entry: InboxEntry, ruleStep: string): void {
  const step = stepOf(org, { ...entry, ruleStep });
  Object.assign(entry, shownOf(step), { ruleStep, state: "open", updatedAt: new Date().toISOString() });
}
