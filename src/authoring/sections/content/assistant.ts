import type { BuilderSection } from "../BuilderSection";
import { StoryAndAssistantForms } from "./StoryAndAssistantForms";

/** A story that the assistant tells. */
export default [
  {
    kind: "home",
    path: ".",
    resource: "admin.form.program.properties",
    summary: StoryAndAssistantForms.summary,
  },
  {
    kind: "properties",
    path: "settings",
    resource: "admin.form.program.settings",
    form: StoryAndAssistantForms.settings,
  },
  {
    kind: "array",
    path: "story",
    resource: "admin.form.program.story",
    display: [":index"],
    template: { action: "message", prompt: "next" },
    form: StoryAndAssistantForms.story,
  },
] satisfies readonly BuilderSection[];
