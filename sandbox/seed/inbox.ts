import { idOf } from "../ids";
import type { InboxEntry, Member, Org, OrgRecord } from "../records";
import { newRecord } from "./newRecord";

/** A rule that puts every new member's first form before the coaches. */
export function seedRules(orgKey: string, trackers: Map<string, string>, managedId: string): OrgRecord[] {
  const reply = { handle: "reply", behavior: "chat", fields: "" };
  const note = { handle: "note", behavior: "dispatch", fields: trackers.get("coachNote"), data: {} };
  const call = { handle: "call", behavior: "schedule", fields: "$config:call" };
  const support = { handle: "support", behavior: "managedChat", fields: managedId };
  const steps = {
    welcome: {
      paths: [
        { label: "Say hello", icon: "far fa-comment", step: "greeted", behavior: "reply" },
        { label: "Write a note", icon: "far fa-notes-medical", step: "greeted", behavior: "note" },
        { label: "Book a call", icon: "far fa-video", step: "greeted", behavior: "call" },
        { label: "Not now", icon: "far fa-clock", step: "later" },
      ],
      behaviors: [reply, note, call],
      config: [
        {
          handle: "call",
          opts: { trackerId: trackers.get("call"), values: { topic: "Getting to know each other" } },
        },
      ],
    },
    later: {
      paths: [{ label: "Say hello", icon: "far fa-comment", step: "greeted", behavior: "reply" }],
      behaviors: [reply],
    },
    greeted: {
      paths: [{ label: "Open support", icon: "far fa-life-ring", step: "greeted", behavior: "support" }],
      behaviors: [support],
    },
  };
  return [
    newRecord(`${orgKey}/rule`, "welcome", "Welcome new members", {
      triggerAction: "tracker",
      triggerMatch: trackers.get("intake"),
      body: JSON.stringify({ steps }),
    }),
  ];
}

export function seedInbox(org: Org, owners: Member[], newcomers: Member[]): InboxEntry[] {
  const rule = org.records.rules[0]!;
  return owners.flatMap(({ person: owner }) =>
    newcomers.map(({ person, createdAt: at }, index): InboxEntry => {
      const isNew = index < 2;
      return {
        id: idOf(`${org.id}/inbox/${owner.id}/${person.id}`),
        userId: owner.id,
        ruleId: rule.id,
        ruleStep: isNew ? "welcome" : "later",
        rulePayload: null,
        title: `${person.first} has filled in the first form`,
        name: isNew ? "New" : "Later",
        nameStyle: isNew ? "primary" : "secondary",
        description: "Say hello and agree on a first call.",
        state: isNew ? "new" : "open",
        status: "active",
        ruleInstanceId: idOf(`${org.id}/run/${person.id}`),
        createdAt: at,
        updatedAt: at,
        sinkId: person.id,
        sourceId: person.id,
        entityId: person.id,
        entityKind: "user",
      };
    }),
  );
}
