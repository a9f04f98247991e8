import { isMissing } from "../../../core/support/documents/isMissing";
import { getPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import type { SummaryItem } from "../../sections/BuilderSection";

const joined = (values: readonly unknown[]) =>
  values
    .filter((value) => !isMissing(value))
    .map(asText)
    .join(", ");

const shown = (value: unknown) => (Array.isArray(value) ? joined(value) : asText(value));

/** What a summary says of an entry, or of the whole document. */
export function summaryText(item: SummaryItem, entry: unknown, key?: string): string {
  const { path } = item;
  if (path === ":key") return key ?? "";
  if (typeof path === "string") return shown(getPath(entry, path) ?? item.default);
  const defaults = Array.isArray(item.default) ? item.default : [];
  return joined(path.map((each, index) => getPath(entry, each) ?? defaults[index]));
}

/** The entries of a list or an object, with their keys. */
export function summaryEntries(document: object, path: string): [key: string, entry: unknown][] {
  return Object.entries((getPath(document, path) ?? {}) as object);
}
