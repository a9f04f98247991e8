import { idOf } from "./ids";
import type { Dispatch, InboxEntry, Member, Org, OrgRecord } from "./records";

type WorkflowStep = {
  name?: string;
  nameStyle?: string;
  description?: string;
  /** "retired": an entry that gets here has left the inbox. */
  status?: string;
  /** Of the first step: what the inbox says of the person, such as "{first} had a hard day". */
  template?: string;
  /** Of the first step: what a dispatch has to say to start the rule, such as "mood <= 2". Without it all do. */
  scope?: string;
};

/** What a workflow rule's body says, by the key of the step. */
export type WorkflowDefinition = Record<string, { step?: WorkflowStep & Record<string, unknown> }>;

const definitionOf = (org: Org, { ruleId }: Pick<InboxEntry, "ruleId">) =>
  readDefinition(org.records.rules.find(({ id }) => id === ruleId));

export const stepOf = (org: Org, entry: Pick<InboxEntry, "ruleId" | "ruleStep">) =>
  definitionOf(org, entry)[entry.ruleStep]?.step ?? {};

/** What an entry's step offers: no choice that leads to a deleted step, or whose condition doesn't hold. */
export function offeredStep(org: Org, entry: InboxEntry) {
  const definition = definitionOf(org, entry);
  const step = stepOf(org, entry);
  if (!Array.isArray(step.paths)) return step;
  const about = org.dispatches.get(entry.entityId);
  return {
    ...step,
    paths: step.paths.filter(
      (path) => (!path?.step || definition[path.step]) && isMet(path?.condition, about),
    ),
  };
}

const comparisons: Record<string, (said: unknown, asked: string) => boolean> = {
  "<=": (said, asked) => Number(said) <= Number(asked),
  ">=": (said, asked) => Number(said) >= Number(asked),
  "<": (said, asked) => Number(said) < Number(asked),
  ">": (said, asked) => Number(said) > Number(asked),
  "==": (said, asked) => String(said) === asked,
  "!=": (said, asked) => String(said) !== asked,
  is: (said, asked) => String(said) === asked,
  not: (said, asked) => String(said) !== asked,
};

/** Whether a dispatch says what a rule asks for, such as "values.mood <= 2". What asks for anything else is met. */
function isMet(rule: unknown, dispatch: Pick<Dispatch, "data"> | undefined): boolean {
  const comparison = /^\s*(?:values\.)?(?!user )(\w+)\s*([<>]=?|[=!]=| is | not )\s*'?([^']*?)'?\s*$/;
  const [, field, operator, asked] = comparison.exec(String(rule ?? "")) ?? [];
  if (!field) return true;
  const said = JSON.parse(dispatch?.data || "{}")[field] ?? undefined;
  return comparisons[operator!.trim()]!(said, asked!);
}

/** Admins can also write the definition by hand, and save it half-written. */
function readDefinition(rule?: OrgRecord): WorkflowDefinition {
  try {
    return JSON.parse(String(rule?.body || "{}")) ?? {};
  } catch {
    return {};
  }
}

/** What an entry shows of the step at which it stands. */
function shownOf({ name = "", nameStyle = "secondary", description = "", status }: WorkflowStep) {
  return { name, nameStyle, description, status: status ?? "active" };
}

/** It is one piece of work for all who have it in their inbox: none of them begins it anew. Answers theirs. */
export function moveEntry(org: Org, { ruleId, ruleInstanceId }: InboxEntry, ruleStep: string): InboxEntry[] {
  const shown = shownOf(stepOf(org, { ruleId, ruleStep }));
  const updatedAt = new Date().toISOString();
  const entries = org.inbox.filter(
    (entry) => entry.ruleInstanceId === ruleInstanceId && entry.status === "active",
  );
  for (const entry of entries) Object.assign(entry, shown, { ruleStep, state: "open", updatedAt });
  return entries;
}

/** Who looks after the members: the coach to whom their channels lead, and the admins. */
export function leadersOf({ members, records }: Pick<Org, "members" | "records">): Member[] {
  const coaches = new Set(records.managedChannels.flatMap(({ handlers }) => handlers ?? []));
  return [...members.values()].filter(
    ({ person, role, status }) =>
      status === "active" && !person.isBlocked && (role === "admin" || coaches.has(person.id)),
  );
}

/** Whether a rule waits for what the dispatch says. */
export function isStartedBy(org: Org, rule: OrgRecord, dispatch: Dispatch): boolean {
  if (rule.status !== "active" || rule.triggerAction !== "tracker") return false;
  if (!dispatch.trackerId || rule.triggerMatch !== dispatch.trackerId) return false;
  return isMet(stepOf(org, { ruleId: rule.id, ruleStep: "start" }).scope, dispatch);
}

/** Puts a member's dispatch into the inbox of each leader. */
export function startRule(org: Org, rule: OrgRecord, dispatch: Dispatch, ruleStep = "start"): InboxEntry[] {
  const userId = dispatch.userId!;
  const { template } = stepOf(org, { ruleId: rule.id, ruleStep: "start" });
  const entries = leadersOf(org)
    .filter(({ person }) => person.id !== userId)
    .map(({ person: owner }) => ({
      id: idOf(`${rule.id}/${dispatch.id}/${owner.id}`),
      userId: owner.id,
      ruleId: rule.id,
      ruleStep,
      rulePayload: null,
      title: (template || `{first}: ${rule.name}`).replace(
        "{first}",
        org.members.get(userId)?.person.first ?? "",
      ),
      ...shownOf(stepOf(org, { ruleId: rule.id, ruleStep })),
      state: ruleStep === "start" ? "new" : "open",
      ruleInstanceId: idOf(`${rule.id}/${dispatch.id}`),
      createdAt: dispatch.createdAt,
      updatedAt: dispatch.createdAt,
      sinkId: userId,
      sourceId: userId,
      entityId: dispatch.id,
      entityKind: "dispatch",
    }));
  org.inbox.push(...entries);
  return entries;
}
