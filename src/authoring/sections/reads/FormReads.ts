import type { SectionListName } from "../AdminEditorSectionRegistry";

/** The keys that members' screens read of a record: true where a form has a field for it, else why it has none. */
export type Read<Of> = Readonly<Record<keyof Of & string, true | string>>;

/** A form of a section list, and what its readers know. */
export type FormReads = {
  of: string;
  list: SectionListName;
  /** Of the section. */
  path: string;
  /** The form of the lists in the section's rows is meant. */
  ofChildren?: true;
  /** The forms of these fields are meant, not the section's own. */
  within?: readonly string[];
  /** Only the fields below this path are meant. */
  below?: string;
  read: Readonly<Record<string, true | string>>;
  /** What has a field, and no reader among members' screens. */
  unread?: readonly string[];
};
