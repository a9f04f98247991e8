import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import type { BuilderSection, BuilderSummary } from "./BuilderSection";

const WorkflowSummaryGraph: BuilderSummary = {
  show: "graph",
  nodes: [
    {
      path: "$.",
      display: {
        title: "Workflow step",
        data: [
          { path: "step.name", title: "admin.module.step" },
          { path: "step.description", title: "form.description" },
          { path: "step.scope", title: "admin.module.scope" },
          { path: "step.nameStyle", title: "admin.module.color" },
          { path: "step.template", title: "admin.form.step.template" },
          { path: "step.status", title: "admin.module.status" },
        ],
      },
    },
  ],
  edges: [
    {
      path: "step.paths",
      target: "step",
      display: {
        title: "Path",
        data: [
          { path: "label", title: "admin.form.step.paths.label" },
          { path: "step", title: "admin.module.step" },
          { path: "icon", title: "admin.form.icon" },
          { path: "behavior", title: "admin.module.behavior" },
        ],
      },
    },
    {
      path: "step.behaviors",
      target: "target",
      rule: "values.behavior is 'automatic'",
      display: {
        title: "Path",
        data: [
          { path: "handle", title: "admin.form.handle" },
          { path: "behavior", title: "admin.module.behavior" },
          { path: "fields", title: "admin.module.field" },
          { path: "target", title: "admin.form.target" },
        ],
      },
    },
  ],
};

const WorkflowStepForm: readonly FieldSpec[] = [
  { path: "step.description", resource: "admin.form.step.description" },
  { path: "step.name", resource: "admin.form.step.name" },
  {
    path: "step.nameStyle",
    kind: FieldKind.DROPDOWN,
    resource: "admin.form.step.nameStyle",
    opts: ["success", "danger", "primary", "secondary", "info", "dark", "warning"],
  },
  { path: "step.scope", resource: "admin.form.step.scope" },
  {
    path: "step.status",
    kind: FieldKind.DROPDOWN,
    resource: "admin.form.step.status",
    opts: ["active", "retired"],
  },
  {
    path: "step.template",
    resource: "admin.form.step.template",
    conditional: { left: ":key", right: ["start"] },
  },
  {
    path: "step.paths",
    kind: FieldKind.TABLE,
    resource: "admin.form.step.paths",
    config: {
      fields: [
        { title: "Label", field: "label" },
        { title: "Step", field: "step" },
        { title: "Behavior", field: "behavior" },
        { title: "Icon", field: "icon" },
        { title: "Condition", field: "condition" },
      ],
    },
  },
  {
    path: "actions",
    kind: FieldKind.TABLE,
    resource: "admin.form.actions",
    config: {
      fields: [
        { title: "Action", field: "action" },
        { title: "Args", field: "args" },
        { title: "Scope", field: "scope" },
      ],
    },
  },
  {
    path: "step.behaviors",
    kind: FieldKind.TABLE,
    resource: "admin.form.step.behaviors",
    config: {
      fields: [
        { title: "Handle", field: "handle" },
        { title: "Behavior", field: "behavior" },
        { title: "Target", field: "target" },
        { title: "Fields", field: "fields" },
      ],
    },
  },
];

/** The steps that entries of the inbox go through. The member's side reads them in `streams/inbox`. */
export default [
  {
    kind: "home",
    path: ".",
    resource: "admin.builder.workflowDefinition",
    summary: [WorkflowSummaryGraph],
  },
  {
    kind: "object",
    path: ".",
    resource: "admin.builder.ruleEdges",
    display: [":key"],
    form: WorkflowStepForm,
  },
] satisfies readonly BuilderSection[];
