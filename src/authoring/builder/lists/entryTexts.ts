import { getPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import type { ArraySection, ObjectSection } from "../../sections/BuilderSection";

const missing = "---";

export type EntryTexts = { title: string; details: string };

const joined = (texts: readonly string[]) => texts.filter(Boolean).join(" - ");

/** What names a row of a list: a count such as "Day 3", or values of its own. */
export function rowTexts(
  { display = [] }: Pick<ArraySection, "display">,
  row: unknown,
  index: number,
): EntryTexts {
  const [title = "", ...details] = display;
  return {
    title: title.includes(":index")
      ? title.replaceAll(":index", String(index + 1))
      : asText(getPath(row, title)) || missing,
    details: joined(details.map((path) => asText(getPath(row, path)))),
  };
}

/** What names an entry that has a key. */
export function keyTexts(
  { display = [":key"], defaults = [] }: ObjectSection,
  entry: unknown,
  key: string,
): EntryTexts {
  const [title = "", ...details] = display.map((path, index) =>
    path === ":key" ? key : asText(getPath(entry, path)) || (defaults[index] ?? missing),
  );
  return { title, details: joined(details) };
}
