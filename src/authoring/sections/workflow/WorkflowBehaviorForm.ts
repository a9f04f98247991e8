import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

const does = (...behaviors: string[]) => ({ left: "behavior", right: behaviors });
const half = { className: "w50" };

/** What happens when a path is taken, or by itself when the entry is opened. Each kind reads `fields` its own way. */
export const WorkflowBehaviorForm: readonly FieldSpec[] = [
  { path: "handle", resource: "admin.form.handle", config: half },
  {
    path: "behavior",
    resource: "admin.module.behavior",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["ux", "Moves on"],
      ["automatic", "Moves on when it is opened"],
      ["dispatch", "Asks for an entry of a tracker"],
      ["schedule", "Asks for an appointment"],
      ["chat", "Opens the chat with the person"],
      ["managedChat", "Opens a managed channel"],
    ],
    sets: { automatic: { fields: "open" } },
    config: half,
  },
  {
    path: "fields",
    title: "Then",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["", "Stays open"],
      ["close", "Closes"],
    ],
    config: half,
    conditional: does("ux"),
  },
  {
    path: "fields",
    title: "Moved by",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["open", "Whoever opens it"],
      ["", "The server"],
    ],
    config: half,
    conditional: does("automatic"),
  },
  {
    path: "target",
    resource: "admin.form.target",
    kind: FieldKind.PLUCK,
    opts: { path: ".", key: ":key" },
    config: { ...half, allowClear: true },
    conditional: does("automatic"),
  },
  {
    path: "fields",
    resource: "admin.module.tracker",
    kind: FieldKind.TRACKERS,
    conditional: does("dispatch"),
  },
  {
    path: "data",
    title: "Values that it begins with",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 120 },
    conditional: does("dispatch"),
  },
  {
    path: "fields",
    title: 'Settings below, by their handle ("$config:call")',
    conditional: does("schedule"),
  },
  {
    path: "fields",
    title: "Managed channel",
    kind: FieldKind.MANAGED_CHANNELS,
    conditional: does("managedChat"),
  },
];
