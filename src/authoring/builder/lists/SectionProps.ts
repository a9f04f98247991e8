import type { EntrySection } from "../../sections/BuilderSection";
import type { Change } from "../documentChanges";

export type Selecting = {
  /** Path of the selected entry. */
  selected?: string;
  onSelect: (path?: string, section?: EntrySection) => void;
  /** Changes the document, and selects the entry that the change was about. A new one may want its name. */
  onChange: (make: (document: object) => Change, section: EntrySection, wantsName?: boolean) => void;
};

/** What a section's entries get: their own part of the document, and not the rest of it. */
export type SectionProps<Section> = Selecting & { section: Section; value: unknown };
