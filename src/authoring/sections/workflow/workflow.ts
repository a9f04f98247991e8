import { getPath } from "../../../core/support/documents/paths";
import type { BuilderSection, BuilderSummary } from "../BuilderSection";
import { WorkflowStepForm } from "./WorkflowStepForm";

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
    display: [":key", "step.name"],
    defaults: ["---", ""],
    firstKey: "start",
    naming: { field: "step.name", lasting: "builder.key-of-step" },
    form: WorkflowStepForm,
    handles: [
      { list: "step.behaviors", titleOf: (behavior) => getPath(behavior, "behavior") },
      { list: "step.config", titleOf: () => "appointment" },
    ],
  },
] satisfies readonly BuilderSection[];
