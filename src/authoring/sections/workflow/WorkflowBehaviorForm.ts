import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { EntryKinds } from "../../../ui/forms/structured/entryKinds";
import { half } from "../fieldWidths";

/** The steps of the workflow, by their keys. */
export const stepNames = { path: ".", key: ":key", title: "step.name" };

/** A choice needs a step to be a button, also where it doesn't lead there. */
const staysThere: FieldSpec = {
  path: "behavior",
  title: "Then",
  kind: FieldKind.HELP,
  config: { help: "The entry stays where it is, whichever step the path names." },
};

/** Each reads `fields` its own way. */
const workflowBehaviors: EntryKinds = {
  ux: {
    title: "Moves on",
    form: [
      {
        path: "fields",
        title: "Then",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["", "Stays open"],
          ["close", "Closes"],
        ],
        config: half,
      },
    ],
  },
  automatic: {
    title: "Moves on when it is opened",
    start: { fields: "open" },
    form: [
      {
        path: "fields",
        title: "Moved by",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["open", "Whoever opens it"],
          ["", "Nobody: it stays"],
        ],
        config: half,
      },
      {
        path: "target",
        resource: "admin.form.target",
        kind: FieldKind.PLUCK,
        opts: stepNames,
        config: { ...half, allowClear: true, needed: "Without one, the entry stays." },
      },
    ],
  },
  dispatch: {
    title: "Asks for an entry of a tracker",
    form: [
      {
        path: "fields",
        resource: "admin.module.tracker",
        kind: FieldKind.TRACKERS,
        config: { needed: "Without one, it asks for a post, which everybody can read." },
      },
      {
        path: "data",
        title: "Values that it begins with, where the person's entry has none of that name",
        kind: FieldKind.JSON,
        default: {},
        config: { height: 120 },
      },
    ],
  },
  schedule: {
    title: "Asks for an appointment",
    form: [
      {
        path: "fields",
        title: "Settings below",
        kind: FieldKind.PLUCK,
        opts: { path: ":key.step.config", key: "handle", before: "$config:" },
        config: {
          needed:
            "Needs one of the “Settings of appointments”: its tracker shows the time, and leads into the call.",
        },
      },
    ],
  },
  chat: { title: "Opens the chat with the person", form: [staysThere] },
  managedChat: {
    title: "Opens a managed channel",
    form: [
      {
        path: "fields",
        title: "Managed channel",
        kind: FieldKind.MANAGED_CHANNELS,
        config: { needed: "Without one, nothing opens." },
      },
      staysThere,
    ],
  },
};

export const behaviorTitles = Object.fromEntries(
  Object.entries(workflowBehaviors).map(([behavior, { title }]) => [behavior, title]),
);

/** What happens when a path is taken, or by itself when the entry is opened. */
export const WorkflowBehaviorForm: readonly FieldSpec[] = [
  { path: "handle", resource: "admin.form.handle", config: half },
  {
    path: ".",
    resource: "admin.module.behavior",
    kind: FieldKind.KIND,
    opts: { path: "behavior", kinds: workflowBehaviors },
    config: { ...half, needed: "Without one, nothing happens." },
  },
];
