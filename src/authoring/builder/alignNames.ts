/*
 * Prepares three versions of a record's documents for merging, so that a renamed entry isn't taken
 * for a different one. aligning loads the sections of each document field up front and returns a
 * synchronous function that works on texts. That function parses them, has alignNames carry the
 * new names over, and turns back into text just what was changed. renamedEntries finds the
 * candidates by pairing the rows of the three versions.
 */
import type { AdminEntity } from "../../admin/frame/AdminEntity";
import type { AdminViewOptions } from "../../admin/frame/AdminViewOptions";
import { keyRows } from "../../core/saving/keyRows";
import type { Settle, Versions } from "../../core/saving/merge";
import type { RecordShape } from "../../core/saving/mergeFields";
import { getPath, pathKeys, setPath } from "../../core/support/documents/paths";
import { asText } from "../../ui/forms/text/asText";
import { listFor, sectionsOf } from "../sections/AdminEditorSectionRegistry";
import type { BuilderSection } from "../sections/BuilderSection";
import { namesakes, usedNames, withName } from "../sections/names";
import { readDocument } from "./documentText";

type SectionsOf = (document: object) => readonly BuilderSection[];

/** Has two admins' versions of a record's documents call an entry the same, where one of them gave it another name. */
export async function aligning(tabs: AdminViewOptions, record: AdminEntity): Promise<RecordShape["align"]> {
  const { source, builder, alt, builder2, source3, builder3, canvas } = tabs;
  const builders = [
    [source, builder],
    [alt, builder2],
    [source3, builder3],
  ] as const;
  // Keyed by the path of the field that holds the document. A canvas is entered last and so
  // replaces what the builder has set for the main source.
  const sections = new Map<string | undefined, SectionsOf>();
  for (const [text, option] of builders) {
    const list = option && (await sectionsOf(listFor(option, record)));
    if (list) sections.set(text?.path, () => list);
  }
  if (canvas) sections.set(source?.path, (await import("../canvas/withPart")).cellLists);

  return (field, versions, settle) => {
    // Hides the imported function of the same name; here it is the one stored for this field, if
    // there is one.
    const sectionsOf = sections.get(field);
    const texts = new Set(Object.values(versions));
    // Mostly only one of them has changed it.
    if (!sectionsOf || texts.size < 3) return versions;
    // If a version is no text or can't be read as a document, all three go back untouched.
    const documents = inAll(versions, (text) => (typeof text === "string" ? readDocument(text) : undefined));
    if (!Object.values(documents).every(Boolean)) return versions;
    const aligned = alignNames(documents as Versions<object>, sectionsOf, settle, [field]);
    // Compared by identity: a side that alignNames left alone keeps its text to the letter,
    // formatting included.
    return inAll(versions, (text, side) =>
      aligned[side] === documents[side] ? text : JSON.stringify(aligned[side]),
    );
  };
}

/**
 * Where one gave an entry another name, the other calls it by that, too, and so does all that names it there. Where
 * both did, the name alone is asked about.
 */
export function alignNames(
  versions: Versions<object>,
  sectionsOf: SectionsOf,
  settle: Settle,
  above: readonly string[] = [],
): Versions<object> {
  // The places are worked out once on the original versions but used on the aligned ones, so no
  // step of the loop may move a row.
  let aligned = versions;
  for (const { names, places, path } of renamedEntries(versions, sectionsOf)) {
    const found = inAll(aligned, (document, side) => namesakes(document, places[side], sectionsOf(document)));
    // From walk, with stroll in mine and walk in theirs, this is just stroll. Two names are left
    // if both sides renamed the entry.
    const news = [names.mine, names.theirs].filter((name) => name !== names.from);
    // Carrying over a name that another entry has would make references to the two
    // indistinguishable, so such a rename is left to the merge.
    if (Object.values(found).some(({ taken }) => news.some((name) => taken.has(name)))) continue;
    const name = news.length === 1 ? news[0]! : asText(settle({ ...names, path: [...above, ...path] }));
    // The base version is renamed as well, so the merge finds the same name on all sides. A side
    // that has the name already is returned as the same object, which the identity check in
    // aligning relies on.
    aligned = inAll(aligned, (document, side) =>
      names[side] === name ? document : setPath(withName(document, name, found[side]), places[side], name),
    );
  }
  return aligned;
}

type RenamedEntry = {
  names: Versions<string>;
  /** Of the name in each version. */
  places: Versions<string>;
  /**
   * Where settle is asked. The row is given by its former name, as in variants, walk, handle,
   * because its index can differ between the versions.
   */
  path: readonly string[];
};

/** The entries that the two call differently by now, among those that others name. */
function renamedEntries(versions: Versions<object>, sectionsOf: SectionsOf): RenamedEntry[] {
  // References are gathered from all three versions, then reduced to one for each pair of path and
  // key.
  const used = Object.values(versions).flatMap((document) => usedNames(document, sectionsOf(document)));
  const sources = new Map(used.map((names) => [`${names.path} ${names.key}`, names]));
  return [...sources.values()].flatMap(({ path, key }) => {
    const lists = inAll(versions, (document) => getPath(document, path));
    if (!Object.values(lists).every(Array.isArray)) return [];
    const rows = keyRows(lists as Versions<unknown[]>);
    // Goes by the rows of the base, so an entry that one side has added is no rename. One without
    // a name in some version, or with the same name in mine and theirs, is dropped.
    return [...rows.from.keys()].flatMap((row) => {
      const names = inAll(rows, (list) => asText(getPath(list.get(row), key)));
      if (!Object.values(names).every(Boolean) || names.mine === names.theirs) return [];
      // The same row can stand at another index in each version, so its place is counted per side,
      // for example variants[0].handle.
      const places = inAll(rows, (list) => `${path}[${[...list.keys()].indexOf(row)}].${key}`);
      return { names, places, path: [...pathKeys(path), names.from, key] };
    });
  });
}

const inAll = <Value, Result>(
  { from, mine, theirs }: Versions<Value>,
  make: (value: Value, side: keyof Versions) => Result,
): Versions<Result> => ({
  from: make(from, "from"),
  mine: make(mine, "mine"),
  theirs: make(theirs, "theirs"),
});
