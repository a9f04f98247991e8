import { idOf } from "../ids";
import type { Dispatch, InboxEntry, Member, Org } from "../records";
import { shownOf, stepOf } from "../workflow";

/** What a coach finds in the morning: the newest members' first forms, low moods and goals to agree on. */
export function seedInbox(org: Org, owners: Member[], members: Member[], today: string): InboxEntry[] {
  const rules = new Map(org.records.rules.map((rule) => [rule.handle, rule]));
  const people = new Map(members.map(({ person }) => [person.id, person]));
  const entries: InboxEntry[] = [];

  const put = (handle: string, dispatch: Dispatch, title: string, ruleStep = "start") => {
    const rule = rules.get(handle)!;
    const step = stepOf(org, { ruleId: rule.id, ruleStep });
    for (const { person: owner } of owners) {
      entries.push({
        id: idOf(`${org.id}/inbox/${owner.id}/${dispatch.id}`),
        userId: owner.id,
        ruleId: rule.id,
        ruleStep,
        rulePayload: null,
        title,
        ...shownOf(step),
        state: ruleStep === "start" ? "new" : "open",
        ruleInstanceId: idOf(`${org.id}/run/${dispatch.id}`),
        createdAt: dispatch.createdAt,
        updatedAt: dispatch.createdAt,
        sinkId: dispatch.userId!,
        sourceId: dispatch.userId!,
        entityId: dispatch.id,
        entityKind: "dispatch",
      });
    }
  };

  /** The latest entry of each member with the rule's tracker that says something for the coach. */
  const latest = (handle: string, count: number, matters: (values: Record<string, unknown>) => boolean) => {
    const tracker = rules.get(handle)?.triggerMatch;
    const byMember = new Map<string, Dispatch>();
    for (const dispatch of org.dispatches.between(undefined, today)) {
      const isOf = dispatch.trackerId === tracker && people.has(dispatch.userId ?? "");
      if (tracker && isOf && matters(JSON.parse(dispatch.data ?? "{}")))
        byMember.set(dispatch.userId!, dispatch);
    }
    return [...byMember.values()]
      .sort((one, other) => (one.createdAt < other.createdAt ? 1 : -1))
      .slice(0, count)
      .map((dispatch) => ({ dispatch, first: people.get(dispatch.userId!)!.first }));
  };

  for (const [index, { dispatch, first }] of latest("welcome", 5, () => true).entries()) {
    put("welcome", dispatch, `${first} has filled in the first form`, index < 2 ? "start" : "later");
  }
  for (const { dispatch, first } of latest("lowMood", 4, ({ mood }) => Number(mood) <= 2)) {
    put("lowMood", dispatch, `${first} had a hard day`);
  }
  for (const { dispatch, first } of latest("goals", 2, () => true)) {
    put("goals", dispatch, `${first} has set new goals`);
  }
  return entries;
}
