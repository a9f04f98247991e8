import type { SectionListName } from "../../authoring/sections/AdminEditorSectionRegistry";

/** The section lists by the words that stand in the `builder` field of data. */
const lists: Readonly<Record<string, SectionListName>> = {
  program: "contentProgram",
  maintenance: "contentMaintenance",
  exercise: "exercise",
  stretch: "preAndPost",
  warmup: "preAndPost",
  assistant: "assistant",
};

export const ContentBuilderRegistry = {
  getBuilder: (name: unknown): SectionListName | undefined =>
    typeof name === "string" && Object.hasOwn(lists, name) ? lists[name] : undefined,
};
