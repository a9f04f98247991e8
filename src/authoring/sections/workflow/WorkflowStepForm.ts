import { icon } from "../../../admin/frame/icon";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { half, third } from "../fieldWidths";
import { table } from "../table";
import { leadsIntoCall } from "../trackerFields";
import { behaviorTitles, stepNames, WorkflowBehaviorForm } from "./WorkflowBehaviorForm";

/** A choice: a button with which the entry goes on to another step. */
const WorkflowPathForm: readonly FieldSpec[] = [
  { path: "label", resource: "admin.form.step.paths.label", config: third },
  {
    path: "step",
    resource: "admin.module.step",
    kind: FieldKind.PLUCK,
    opts: stepNames,
    config: { className: "w33", allowClear: true, needed: "Without one, it is only a text." },
  },
  {
    path: "behavior",
    resource: "admin.module.behavior",
    kind: FieldKind.PLUCK,
    opts: { path: ":key.step.behaviors", key: "handle", title: "behavior", titles: behaviorTitles },
    config: { className: "w33", allowClear: true },
  },
  icon("icon", half),
  {
    path: "condition",
    resource: "admin.form.condition",
    config: { ...half, help: "For example: values.mood <= 2" },
  },
];

/** A step: how it looks in the inbox, and what can be done about it. */
export const WorkflowStepForm: readonly FieldSpec[] = [
  { path: "step.name", resource: "admin.form.step.name", config: half },
  {
    path: "step.nameStyle",
    kind: FieldKind.DROPDOWN,
    resource: "admin.form.step.nameStyle",
    opts: ["success", "danger", "primary", "secondary", "info", "dark", "warning"],
    config: half,
  },
  { path: "step.description", resource: "admin.form.step.description" },
  {
    path: "step.description",
    title: "Who gets it",
    kind: FieldKind.HELP,
    config: { help: "The admins, and the coaches who handle a managed channel, each in their inbox." },
  },
  {
    path: "step.template",
    resource: "admin.form.step.template",
    conditional: { left: ":key", right: ["start"] },
    config: { help: "What the inbox says, for example: {first} had a hard day" },
  },
  {
    path: "step.scope",
    resource: "admin.form.step.scope",
    config: { ...half, help: "Of the first step: what starts it, for example: mood <= 2" },
  },
  {
    path: "step.status",
    kind: FieldKind.DROPDOWN,
    resource: "admin.form.step.status",
    opts: ["active", "retired"],
    config: { ...half, help: "An entry that gets to a retired step leaves the inbox." },
  },
  {
    path: "step.paths",
    kind: FieldKind.FIELD_LIST,
    resource: "admin.form.step.paths",
    config: { itemLabel: "Add new path" },
    opts: WorkflowPathForm,
  },
  {
    path: "step.behaviors",
    kind: FieldKind.FIELD_LIST,
    resource: "admin.form.step.behaviors",
    config: { itemLabel: "Add new behavior" },
    opts: WorkflowBehaviorForm,
  },
  {
    path: "step.config",
    kind: FieldKind.FIELD_LIST,
    title: "Settings of appointments",
    config: { itemLabel: "Add new settings" },
    opts: [
      { path: "handle", resource: "admin.form.handle", config: half },
      {
        path: "opts.trackerId",
        title: "Makes an entry of",
        kind: FieldKind.TRACKERS,
        config: {
          ...half,
          needed: "Needs one: it shows the time, and leads into the call.",
          help: leadsIntoCall,
        },
      },
      {
        path: "opts.values",
        title: "Values that it begins with",
        kind: FieldKind.JSON,
        default: {},
        config: { height: 120 },
      },
    ],
  },
  {
    path: "actions",
    resource: "admin.form.actions",
    ...table(["Action", "action"], ["Args", "args"], ["Scope", "scope"]),
  },
];
