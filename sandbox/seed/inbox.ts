import type { Dispatch, Member, Org } from "../records";
import { isStartedBy, startRule } from "../workflow";

/** What a coach finds in the morning: the newest members' first forms, low moods and goals to agree on. */
export function seedInbox(org: Org, members: Member[], today: string): void {
  const ids = new Set(members.map(({ person }) => person.id));
  const dispatches = org.dispatches.between(undefined, today).filter(({ userId }) => ids.has(userId ?? ""));

  /** The latest dispatches that start the rule, one of each member. */
  const start = (handle: string, count: number, stepOf: (index: number) => string = () => "start") => {
    const rule = org.records.rules.find((record) => record.handle === handle);
    if (!rule) return;
    const byMember = new Map<string, Dispatch>();
    for (const dispatch of dispatches) {
      if (isStartedBy(org, rule, dispatch)) byMember.set(dispatch.userId!, dispatch);
    }
    [...byMember.values()]
      .sort((one, other) => (one.createdAt < other.createdAt ? 1 : -1))
      .slice(0, count)
      .forEach((dispatch, index) => {
        startRule(org, rule, dispatch, stepOf(index));
      });
  };

  start("welcome", 5, (index) => (index < 2 ? "start" : "later"));
  start("lowMood", 4);
  start("goals", 2);
}
