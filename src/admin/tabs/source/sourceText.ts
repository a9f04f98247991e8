import { getPath, pathKeys, setPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import type { AdminEntity } from "../../frame/AdminEntity";
import type { SourceOption } from "../../frame/AdminViewOptions";

type Source = Pick<SourceOption, "path" | "default" | "language">;

/** The text as it is stored; empty where there is none. */
export const storedSource = (record: AdminEntity, { path }: Source): string => asText(getPath(record, path));

/** What stands in the editor at first. */
export function shownSource(record: AdminEntity, source: Source): string {
  const start = typeof source.default === "function" ? source.default(record) : source.default;
  return storedSource(record, source) || start || (source.language === "json" ? "{}" : "");
}

/** The change of the record that puts this text into its place. */
export function withSource(record: AdminEntity, { path }: Source, text: string): Record<string, unknown> {
  const changed = setPath(record, path, text);
  const [field] = pathKeys(path);
  return { [field!]: changed[field!] };
}

/** Documents are stored without the spaces that they are edited with. */
export function compactJson(text: string): string {
  try {
    return JSON.stringify(JSON.parse(text));
  } catch {
    return text;
  }
}
