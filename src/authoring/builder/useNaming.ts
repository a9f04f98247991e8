import { useRef } from "react";
import { getPath, setPath } from "../../core/support/documents/paths";
import { plainKey } from "../../core/support/texts/texts";
import { asText } from "../../ui/forms/text/asText";
import type { BuilderSection, EntrySection } from "../sections/BuilderSection";
import { type Namesakes, namesakes, withName } from "../sections/names";
import { blankKey, type Change, isBlankKey, renameEntry } from "./documentChanges";
import { entryAt, entryPath, fieldPath, holderOf } from "./entryPath";
import { titledHandles } from "./titledHandles";

type Typing = { path: string; document: object; found: Namesakes };
type Entry = { path: string; section: EntrySection };

const keyOf = (title: unknown) => plainKey(asText(title));

/** What the entries of a document are called, by others and by their keys. */
export function useNaming(sections: readonly BuilderSection[], storedDocument?: object) {
  const typing = useRef<Typing>(undefined);
  const isStored = ({ path }: Entry) => entryAt(storedDocument, path) !== undefined;

  /** Whatever names the entry follows. */
  function rename(document: object, path: string, name: string): Change {
    const { key } = holderOf(renameEntry(document, path, name).path);
    return renameEntry(withName(document, key, namesakes(document, path, sections)), path, name);
  }

  /** The same while the name is typed into a field. Gets the document before and after each change. */
  function follow(before: object, after: object, path: string): object {
    const name = getPath(after, path) ?? "";
    if (typeof name !== "string") return after;
    // On its way a name can be another's for a moment, so they are found once, when typing begins.
    const goesOn = typing.current?.path === path && typing.current.document === before;
    const found = goesOn ? typing.current!.found : namesakes(before, path, sections);
    const document = withName(after, name, found);
    typing.current = { path, document, found };
    return document;
  }

  /** The key of an entry that is still to be saved goes by its title, unless somebody gave it another one. */
  function titledKey(before: object, after: object, entry: Entry, field: string): string | undefined {
    const { path, section } = entry;
    const { key } = holderOf(path);
    if (field !== section.naming?.field || key === section.firstKey || isStored(entry)) return undefined;
    const former = keyOf(getPath(before, fieldPath(path, field)));
    // Another entry can have the same title.
    if (!isBlankKey(key) && key.replace(/_+$/, "") !== former) return undefined;
    let name = keyOf(getPath(after, fieldPath(path, field))) || blankKey();
    // Under the key of one that was only deleted here, members have entered something else.
    while (isStored({ path: entryPath(holderOf(path).holder, name), section })) name += "_";
    return name;
  }

  function withHandles(before: object, after: object, { path, section }: Entry, field: string): object {
    // Whoever empties a handle wants to write another one.
    if (/(^|\.)handle$/.test(field)) return after;
    return (section.handles ?? [])
      .flatMap((entries) => titledHandles({ before, after, stored: storedDocument }, path, entries))
      .reduce((document, named) => {
        const followed = withName(document, named.handle, namesakes(document, named.path, sections));
        return setPath(followed, named.path, named.handle);
      }, after);
  }

  return {
    rename,
    /** By the first one's key readers know where to begin. */
    keepsKey: (entry: Entry) =>
      Boolean(entry.section.naming) &&
      (isStored(entry) || holderOf(entry.path).key === entry.section.firstKey),

    /** What follows from the change of a field. */
    changed(before: object, after: object, entry: Entry, field: string): Change {
      const document = withHandles(before, follow(before, after, fieldPath(entry.path, field)), entry, field);
      const key = titledKey(before, after, entry, field);
      return key ? rename(document, entry.path, key) : { document, path: entry.path };
    },
  };
}
