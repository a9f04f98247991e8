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
    const { template } = section;
    // Whoever only has a look changes nothing, unless the value needs a start of its own.
    if (value || !template) onSelect(path, section);
    else onChange((document) => ({ document: withEntry(document, path, template), path }), section);
  }

  return (
    <EntryButton path={path} isSelected={path === selected} isTabStop onClick={open}>
      <SectionTitle {...section} />
    </EntryButton>
  );
}
