import { useRef } from "react";
import { getPath } from "../../core/support/paths";
import type { BuilderSection } from "../sections/BuilderSection";
import { type Namesakes, namesakes, withName } from "../sections/names";

type Typing = { path: string; document: object; found: Namesakes };

/** Has what names an entry follow while the entry's name is typed. Gets the document before and after each change. */
export function useFollowingNames(sections: readonly BuilderSection[]) {
  const typing = useRef<Typing>(undefined);
  return (before: object, after: object, path: string): object => {
    const name = getPath(after, path) ?? "";
    if (typeof name !== "string") return after;
    // On its way a name can be another's for a moment, so they are found once, when typing begins.
    const goesOn = typing.current?.path === path && typing.current.document === before;
    const found = goesOn ? typing.current!.found : namesakes(before, path, sections);
    const document = withName(after, name, found);
    typing.current = { path, document, found };
    return document;
  };
}
