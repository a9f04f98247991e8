import type { SectionListName } from "../../authoring/sections/AdminEditorSectionRegistry";

/** What data can be, by the words of their `builder` field. */
const builders: Readonly<Record<string, { list: SectionListName; title: string }>> = {
  program: { list: "contentProgram", title: "Tasks of a program" },
  maintenance: { list: "contentMaintenance", title: "Tasks with workouts to choose from" },
  exercise: { list: "exercise", title: "Exercise" },
  stretch: { list: "preAndPost", title: "Stretch" },
  warmup: { list: "preAndPost", title: "Warm-up" },
  assistant: { list: "assistant", title: 'Story of the assistant (classification: "assistant")' },
};

export const ContentBuilderRegistry = {
  getBuilder: (name: unknown): SectionListName | undefined =>
    typeof name === "string" && Object.hasOwn(builders, name) ? builders[name]!.list : undefined,

  choices: [["", "Anything else"], ...Object.entries(builders).map(([name, { title }]) => [name, title])],
};
