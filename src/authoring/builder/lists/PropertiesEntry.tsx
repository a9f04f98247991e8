import type { PropertiesSection } from "../../sections/BuilderSection";
import { wholeDocument, withEntry } from "../entryPath";
import EntryButton from "./EntryButton";
import type { SectionProps } from "./SectionProps";
import SectionTitle from "./SectionTitle";

/** A value that is edited as a whole; with the path "." the whole document. */
export default function PropertiesEntry(props: SectionProps<PropertiesSection>) {
  const { section, value, selected, onSelect, onChange } = props;
  const path = section.path === "." ? wholeDocument : section.path;

  function open() {
    if (value) onSelect(path, section);
    else {
      const start = structuredClone(section.template ?? {});
      onChange((document) => ({ document: withEntry(document, path, start), path }), section);
    }
  }

  return (
    <EntryButton path={path} isSelected={path === selected} isTabStop onClick={open}>
      <SectionTitle {...section} />
    </EntryButton>
  );
}
