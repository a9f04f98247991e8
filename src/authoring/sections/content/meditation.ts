import type { BuilderSection } from "../BuilderSection";

/** What all meditations of a document's tasks play. */
export const meditation: BuilderSection = {
  kind: "properties",
  path: "meditation",
  title: "Meditation",
  form: [
    { path: "title", resource: "admin.form.title" },
    { path: "time", title: "Minutes", default: 10 },
  ],
  focusPath: "body",
};
