import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSummary } from "../BuilderSection";
import { choice } from "../choice";

/** How a story goes on after a message. */
const goingOn: readonly FieldSpec[] = [
  choice("action", "admin.form.action", ["message", "dispatch", "timer"]),
  choice("prompt", "admin.form.prompt", ["next", "delay", "button"], undefined, {
    left: "action",
    // Of an entry, too: a delay that was chosen before would lead past it.
    right: ["message", "dispatch"],
  }),
  {
    path: "param",
    resource: "admin.form.param",
    conditional: { left: "prompt", right: ["delay"] },
  },
  {
    path: "param",
    resource: "admin.form.paramButton",
    conditional: { left: "prompt", right: ["button"] },
  },
  {
    path: "param",
    resource: "admin.form.paramButton",
    conditional: { left: "action", right: ["dispatch"] },
  },
  {
    path: "tracker",
    resource: "admin.form.action.tracker",
    kind: FieldKind.TRACKERS,
    config: { mode: "single", property: "handle" },
    conditional: { left: "action", right: ["dispatch"] },
  },
];

/** What the assistant tells members, message by message. */
export const StoryAndAssistantForms = {
  story: [
    { path: "message.en", resource: "admin.form.message.en", kind: FieldKind.BLOCK },
    { path: "message.ja", title: "Message (Japanese)", kind: FieldKind.BLOCK },
    ...goingOn.map((field) => ({ ...field, config: { ...field.config, className: "w33" } })),
  ],

  settings: [{ path: "description", resource: "form.description", kind: FieldKind.BLOCK }],

  summary: [
    {
      show: "table",
      title: "admin.form.rules",
      rows: "rules",
      data: [
        { path: "name", title: "Name" },
        { path: "rule", title: "Rule" },
      ],
    },
  ],
} satisfies Record<string, readonly FieldSpec[] | readonly BuilderSummary[]>;
