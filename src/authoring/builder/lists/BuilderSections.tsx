import { memo, useDeferredValue, useId, useMemo } from "react";
import type { BuilderSection } from "../../sections/BuilderSection";
import { type LostName, lostNames } from "../../sections/names";
import { entryAt } from "../entryPath";
import BuilderArrayList from "./BuilderArrayList";
import BuilderObjectKeys from "./BuilderObjectKeys";
import BuilderSummaryEntry from "./BuilderSummaryEntry";
import { LostNames } from "./LostNamesMark";
import PropertiesEntry from "./PropertiesEntry";
import type { SectionProps, Selecting } from "./SectionProps";
import SectionTitle from "./SectionTitle";

type Props = Selecting & { sections: readonly BuilderSection[]; document: object };

/** The sections of a document, each with its entries. */
export default function BuilderSections({ sections, document: current, ...selecting }: Props) {
  // What is typed can wait for the next letter. What was added, moved or removed selects another entry.
  const typed = useDeferredValue(current);
  const document = useDeferredValue(selecting.selected) === selecting.selected ? typed : current;
  return (
    <LostNames value={useUnchanged(lostNames(document, sections))}>
      {sections.map((section, index) => {
        const value = section.kind === "home" ? undefined : entryAt(document, section.path);
        if (section.kind === "array" && section.isOlder && !value) return null;
        return <SectionPart {...selecting} key={index} section={section} value={value} />;
      })}
    </LostNames>
  );
}

/** The same list for as long as it says the same: all lines follow it. */
function useUnchanged(names: readonly LostName[]): readonly LostName[] {
  const text = JSON.stringify(names);
  return useMemo(() => JSON.parse(text), [text]);
}

/** Typing changes one part of the document; the others needn't be drawn again. */
const SectionPart = memo(function SectionPart({ section, ...props }: SectionProps<BuilderSection>) {
  const id = useId();
  if (section.kind === "properties") return <PropertiesEntry {...props} section={section} />;
  return (
    <section aria-labelledby={id}>
      <h3 id={id}>
        <SectionTitle {...section} />
      </h3>
      {section.description && <p>{section.description}</p>}
      {section.kind === "home" && <BuilderSummaryEntry {...props} />}
      {section.kind === "array" && <BuilderArrayList {...props} section={section} />}
      {section.kind === "object" && <BuilderObjectKeys {...props} section={section} />}
    </section>
  );
});
