import { fieldState } from "../../../ui/forms/FieldConditional";
import type { EntrySection } from "../../sections/BuilderSection";

export type EntryMode = "form" | "editor" | "markdown" | "code";

/** The ways in which an entry can be edited as it is now. */
export function entryModes(
  section: EntrySection,
  entry: unknown,
  path: string,
  isMarkdown: boolean,
): readonly EntryMode[] {
  const { form, focusPath, focusConditional } = section;
  // A form would put an object in the place of a text or a list.
  if (entry && (typeof entry !== "object" || Array.isArray(entry))) return ["code"];
  const hasText = focusPath && fieldState(focusConditional, entry, path) === "shown";
  const modes: (EntryMode | false | "" | undefined)[] = [
    form && "form",
    hasText && "editor",
    hasText && isMarkdown && "markdown",
    "code",
  ];
  return modes.filter((mode) => typeof mode === "string" && mode !== "");
}
