import { useEffect, useRef, useState } from "react";
import { signedOut } from "../../core/server/sessionEvents";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { notices } from "../../ui/notices/notices";
import type { BuilderSection, EntrySection } from "../sections/BuilderSection";
import type { Change } from "./documentChanges";
import { type EntryMark, markAt, placeOf } from "./entryMark";
import { entryAt, holderOf, wholeDocument } from "./entryPath";

type Choice = {
  entry: EntryMark;
  /** Stays the same for as long as the entry is open. */
  id: string;
  section: EntrySection;
};

export type SelectedEntry = Omit<Choice, "entry"> & {
  /** Where it stands by now. */
  path: string;
  /** A single value needn't be there yet. */
  isThere: boolean;
};

type Props = {
  document: object;
  storedDocument?: object;
  sections: readonly BuilderSection[];
  /** Id of the record that holds the document. */
  parentId: string;
};

/**
 * What is open, for whoever looks at another tab or page and comes back. A record can have several builders; another
 * record takes its place in each.
 */
const places = new Map<readonly BuilderSection[], { parentId: string; selected?: SelectedEntry }>();
signedOut.listen(() => places.clear());

/** The entry that is open in the builder, wherever others move it. It closes when it is gone. */
export function useSelectedEntry({ document, storedDocument, sections, parentId }: Props) {
  const [chosen, setChosen] = useState(() => {
    const place = places.get(sections);
    const selected = place?.parentId === parentId ? place.selected : undefined;
    const isThere = selected && entryAt(document, selected.path) !== undefined;
    return isThere
      ? choiceOf({ document, path: selected.path }, selected.section)
      : onlyChoice(document, sections);
  });
  const selected = chosen && found(chosen, document, sections);
  const isGone = chosen !== undefined && !selected;
  useEffect(() => {
    places.set(sections, { parentId, selected });
  });

  const stored = useRef(storedDocument);
  useEffect(() => {
    const isNews = stored.current !== storedDocument;
    stored.current = storedDocument;
    if (!isGone) return;
    setChosen(undefined);
    // Otherwise it was never saved, and its author gave it up.
    if (isNews) notices.show({ id: "console.gone", defaultMessage: "Somebody else has deleted this." });
  }, [isGone, storedDocument]);

  return {
    selected,
    /** With the `id` of the open entry, this is still the same one. */
    select: useStableCallback((place?: Change, section?: EntrySection, id?: string) => {
      if (!place || !section) return setChosen(undefined);
      setChosen(choiceOf(place, section, id));
    }),
  };
}

function choiceOf({ document, path }: Change, section: EntrySection, id?: string): Choice {
  const entry = markAt(document, path, section.kind === "properties");
  return { entry, id: id ?? [entry.key, ...entry.below].join(" "), section };
}

/** Where there is nothing to choose from, it is open at once. */
function onlyChoice(document: object, [section, ...others]: readonly BuilderSection[]): Choice | undefined {
  if (section?.kind !== "properties" || others.length > 0) return undefined;
  const path = section.path === "." ? wholeDocument : section.path;
  return choiceOf({ document, path }, section);
}

function found(
  { entry, id, section }: Choice,
  document: object,
  sections: readonly BuilderSection[],
): SelectedEntry | undefined {
  const path = placeOf(entry, document);
  if (path === undefined) return undefined;
  const isThere = entryAt(document, path) !== undefined;
  if (!isThere && section.kind !== "properties") return undefined;
  return { id, path, isThere, section: sectionAt(path, section, sections) };
}

/** Somebody else can have moved the entry to another list. */
function sectionAt(path: string, chosen: EntrySection, sections: readonly BuilderSection[]): EntrySection {
  if (chosen.kind !== "array" && chosen.kind !== "object") return chosen;
  const { holder } = holderOf(path);
  const now = sections.find((each) => each.path === (holder === wholeDocument ? "." : holder));
  return now?.kind === "array" || now?.kind === "object" ? now : chosen;
}
