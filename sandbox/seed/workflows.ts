/*
 * Builds the rules that turn an entry of a tracker into a task for a coach. Each rule carries a
 * small state machine: it begins at `start`, and a path in a step can name the step that follows
 * and the behavior that runs. A path refers to a behavior by its handle, so the step has to list
 * that behavior too. Tracker ids come in through a map, which must therefore be filled before the
 * rules are made.
 */
import type { OrgRecord } from "../records";
import type { WorkflowDefinition } from "../workflow";
import { newRecord } from "./newRecord";

/**
 * Closing step of all three definitions. They can share this one object because each definition is
 * only turned into text.
 */
const done = { step: { name: "Done", nameStyle: "success", status: "retired" } };
const finish = { handle: "finish", behavior: "ux", fields: "close" };
const write = { handle: "write", behavior: "chat", fields: "" };

/** What the coaches' inbox is fed by: an entry of the given tracker starts each rule. */
export function seedRules(orgKey: string, trackers: Map<string, string>, managedId: string): OrgRecord[] {
  // A handle that the map lacks gives undefined here, and JSON.stringify then leaves `fields` out
  // without complaint.
  const note = { handle: "note", behavior: "dispatch", fields: trackers.get("coachNote") };
  // `$config:call` refers to the entry `call` in the step's `config`, so each step that lists this
  // behavior also brings `callAbout` along with its topic.
  const call = { handle: "call", behavior: "schedule", fields: "$config:call" };
  const callAbout = (topic: string) => [
    { handle: "call", opts: { trackerId: trackers.get("call"), values: { topic } } },
  ];

  const welcome: WorkflowDefinition = {
    start: {
      step: {
        name: "New",
        template: "{first} has filled in the first form",
        nameStyle: "primary",
        description: "Say hello and agree on a first call.",
        paths: [
          { label: "Say hello", icon: "far fa-comment", step: "start", behavior: "write" },
          { label: "Write a note", icon: "far fa-notes-medical", step: "greeted", behavior: "note" },
          { label: "Book a call", icon: "far fa-video", step: "greeted", behavior: "call" },
          { label: "Not now", icon: "far fa-clock", step: "later" },
        ],
        behaviors: [write, note, call],
        config: callAbout("Getting to know each other"),
      },
    },
    later: {
      step: {
        name: "Later",
        nameStyle: "secondary",
        description: "Say hello when there is time.",
        paths: [
          { label: "Say hello", icon: "far fa-comment", step: "later", behavior: "write" },
          { label: "Book a call", icon: "far fa-video", step: "greeted", behavior: "call" },
          { label: "Done", icon: "far fa-check", step: "done", behavior: "finish" },
        ],
        behaviors: [write, call, finish],
        config: callAbout("Getting to know each other"),
      },
    },
    greeted: {
      step: {
        name: "Greeted",
        nameStyle: "info",
        description: "Is there anything left to do?",
        paths: [
          { label: "Open support", icon: "far fa-life-ring", step: "greeted", behavior: "support" },
          { label: "Done", icon: "far fa-check", step: "done", behavior: "finish" },
        ],
        behaviors: [{ handle: "support", behavior: "managedChat", fields: managedId }, finish],
      },
    },
    done,
  };

  // The scope narrows what starts the rule: a mood of 1 or 2 does, a 3 does not. `watched` has a
  // path without a step, which says what is being waited for and leads nowhere.
  const lowMood: WorkflowDefinition = {
    start: {
      step: {
        name: "Low mood",
        template: "{first} had a hard day",
        scope: "mood <= 2",
        nameStyle: "danger",
        description: "Ask how the day went.",
        paths: [
          { label: "Ask how it is going", icon: "far fa-comment", step: "start", behavior: "write" },
          { label: "Write a note", icon: "far fa-notes-medical", step: "watched", behavior: "note" },
          { label: "Keep an eye on it", icon: "far fa-eye", step: "watched" },
          { label: "All is well", icon: "far fa-check", step: "done", behavior: "finish" },
        ],
        behaviors: [write, note, finish],
      },
    },
    watched: {
      step: {
        name: "Watching",
        nameStyle: "warning",
        description: "Look at the next check-ins.",
        paths: [
          { label: "The next check-in decides", icon: "far fa-hourglass-half" },
          { label: "All is well", icon: "far fa-check", step: "done", behavior: "finish" },
        ],
        behaviors: [finish],
      },
    },
    done,
  };

  // The start offers no paths: its automatic behavior has `reading` as target, and there the coach
  // first has a choice.
  const goals: WorkflowDefinition = {
    start: {
      step: {
        name: "Goals",
        template: "{first} has set new goals",
        nameStyle: "info",
        description: "Read them and answer.",
        behaviors: [{ handle: "open", behavior: "automatic", fields: "open", target: "reading" }],
      },
    },
    reading: {
      step: {
        name: "Reading",
        nameStyle: "dark",
        description: "Do these goals fit?",
        paths: [
          { label: "Talk about them", icon: "far fa-video", step: "done", behavior: "call" },
          { label: "Ask something", icon: "far fa-comment", step: "reading", behavior: "write" },
          { label: "Agreed", icon: "far fa-check", step: "done", behavior: "finish" },
        ],
        behaviors: [call, write, finish],
        config: callAbout("Your goals"),
      },
    },
    done,
  };

  // `tracker` is a handle that the map turns into an id.
  const rule = (handle: string, name: string, tracker: string, definition: WorkflowDefinition) =>
    newRecord(`${orgKey}/rule`, handle, name, {
      triggerAction: "tracker",
      triggerMatch: trackers.get(tracker),
      body: JSON.stringify(definition),
    });
  // Goals are optional: without that tracker in the map their rule is left out. The other two are
  // made regardless, so `intake` and `mood` must be in the map for them to have something to
  // match.
  return [
    rule("welcome", "Welcome new members", "intake", welcome),
    rule("lowMood", "Look after low moods", "mood", lowMood),
    ...(trackers.has("goals") ? [rule("goals", "Answer to goals", "goals", goals)] : []),
  ];
}
