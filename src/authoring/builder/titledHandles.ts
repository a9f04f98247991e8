import { handleOf } from "../../admin/frame/handles";
import { getPath } from "../../core/support/documents/paths";
import { asText } from "../../ui/forms/text/asText";
import type { HandledEntries } from "../sections/BuilderSection";
import { entryAt, entryPath, fieldPath, holderOf } from "./entryPath";

type Versions = { before: object; after: object; stored?: object };

const plainHandle = (title: unknown) => handleOf(asText(title)).replace(/^-+|-+$/g, "");

const handlesAt = (document: unknown, list: string): string[] =>
  Object.values(entryAt(document, list) ?? {}).map((row) => asText(getPath(row, "handle")));

/**
 * The handles that entries get by their titles: where they have none, and while the title is typed, unless somebody
 * gave them another one or others may know it already.
 */
export function titledHandles(
  { before, after, stored }: Versions,
  entry: string,
  { list, titleOf }: HandledEntries,
): { path: string; handle: string }[] {
  const holder = list ? fieldPath(entry, list) : holderOf(entry).holder;
  const rows = list
    ? Object.keys(entryAt(after, holder) ?? {}).map((key) => entryPath(holder, key))
    : [entry];
  const known = new Set(handlesAt(stored, holder));
  return rows.flatMap((path) => {
    const row = entryAt(after, path);
    const handle = asText(getPath(row, "handle"));
    const title = plainHandle(titleOf(row));
    const former = plainHandle(titleOf(entryAt(before, path)));
    const isTitled = [handle, handle.replace(/-\d+$/, "")].includes(former);
    const isOwn = handle !== "" && (known.has(handle) || !isTitled);
    if (!title || isOwn || (handle && title === former)) return [];
    // Others may still mean one that was only deleted here.
    const taken = new Set([...handlesAt(after, holder), ...known]);
    let free = title;
    for (let count = 2; taken.has(free); count += 1) free = `${title}-${count}`;
    return [{ path: fieldPath(path, "handle"), handle: free }];
  });
}
