import type { AdminEntity } from "../../admin/frame/AdminEntity";
import type { AdminViewOptions } from "../../admin/frame/AdminViewOptions";
import { keyRows } from "../../core/saving/keyRows";
import type { Versions } from "../../core/saving/merge";
import type { RecordShape } from "../../core/saving/mergeFields";
import { getPath, setPath } from "../../core/support/paths";
import { asText } from "../../ui/forms/text/asText";
import { sectionsFor } from "../sections/AdminEditorSectionRegistry";
import type { BuilderSection } from "../sections/BuilderSection";
import { namesakes, usedNames, withName } from "../sections/names";
import { readDocument } from "./documentText";

type SectionsOf = (document: object) => readonly BuilderSection[];
type Side = keyof Versions;

/** Has two admins' versions of a record's documents call an entry the same, where one of them gave it another name. */
export async function aligning(tabs: AdminViewOptions, record: AdminEntity): Promise<RecordShape["align"]> {
  const { source, builder, alt, builder2, source3, builder3, canvas } = tabs;
  const builders = [
    [source, builder],
    [alt, builder2],
    [source3, builder3],
  ] as const;
  const sections = new Map<string | undefined, SectionsOf>();
  for (const [text, option] of builders) {
    const list = option && (await sectionsFor(option, record));
    if (list) sections.set(text?.path, () => list);
  }
  if (canvas) sections.set(source?.path, (await import("../canvas/withPart")).cellLists);

  return (field, versions) => {
    const sectionsOf = sections.get(field);
    const texts = new Set(Object.values(versions));
    // Mostly only one of them has changed it.
    if (!sectionsOf || texts.size < 3) return versions;
    const documents = inAll(versions, (text) => (typeof text === "string" ? readDocument(text) : undefined));
    if (!Object.values(documents).every(Boolean)) return versions;
    const aligned = alignNames(documents as Versions<object>, sectionsOf);
    return inAll(versions, (text, side) =>
      aligned[side] === documents[side] ? text : JSON.stringify(aligned[side]),
    );
  };
}

/** Where one gave an entry another name, the other calls it by that, too, and so does all that names it there. */
export function alignNames(versions: Versions<object>, sectionsOf: SectionsOf): Versions<object> {
  let aligned = versions;
  const used = Object.values(versions).flatMap((document) => usedNames(document, sectionsOf(document)));
  for (const { path, key } of new Map(used.map((names) => [`${names.path} ${names.key}`, names])).values()) {
    const lists = inAll(versions, (document) => getPath(document, path));
    if (!Object.values(lists).every(Array.isArray)) continue;
    const rows = keyRows(lists as Versions<unknown[]>);
    for (const row of rows.from.keys()) {
      const { from, mine, theirs } = inAll(rows, (list) => asText(getPath(list.get(row), key)));
      if (!from || !mine || !theirs || mine === theirs || (from !== mine && from !== theirs)) continue;
      const [name, other]: [string, Side] = from === theirs ? [mine, "theirs"] : [theirs, "mine"];
      const renamed = (side: Side) => {
        const place = `${path}[${[...rows[side].keys()].indexOf(row)}].${key}`;
        const found = namesakes(aligned[side], place, sectionsOf(aligned[side]));
        return found.taken.has(name) ? undefined : setPath(withName(aligned[side], name, found), place, name);
      };
      const [start, version] = [renamed("from"), renamed(other)];
      if (start && version) aligned = { ...aligned, from: start, [other]: version };
    }
  }
  return aligned;
}

const inAll = <Value, Result>(
  { from, mine, theirs }: Versions<Value>,
  make: (value: Value, side: Side) => Result,
): Versions<Result> => ({
  from: make(from, "from"),
  mine: make(mine, "mine"),
  theirs: make(theirs, "theirs"),
});
