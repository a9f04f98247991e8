import type { PropertiesSection } from "../../sections/BuilderSection";
import { wholeDocument } from "../entryPath";
import EntryButton from "./EntryButton";
import type { SectionProps } from "./SectionProps";
import SectionTitle from "./SectionTitle";

/** A value that is edited as a whole; with the path "." the whole document. */
export default function PropertiesEntry({ section, selected, onSelect }: SectionProps<PropertiesSection>) {
  const path = section.path === "." ? wholeDocument : section.path;
  return (
    <EntryButton path={path} isSelected={path === selected} isTabStop onClick={() => onSelect(path, section)}>
      <SectionTitle {...section} />
    </EntryButton>
  );
}
