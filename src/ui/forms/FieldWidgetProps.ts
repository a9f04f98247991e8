import type { ReactNode } from "react";
import type { FieldKind } from "./FieldKind";
import type { FieldConfig } from "./FieldSpec";

/** What every widget gets. A widget reports a new value through `change` and never touches the document. */
export type FieldWidgetProps = {
  /** Path of the value. */
  field: string;
  display?: FieldKind | (string & {});
  label?: ReactNode;
  /** The value at `field`; for the kinds "grouping" and "kind" the whole entry that holds their fields. */
  value?: unknown;
  defaultValue?: unknown;
  opts?: unknown;
  config?: FieldConfig;
  change: (field: string, value: unknown) => void;
  disabled?: boolean;
  /** Path of the entry that holds the value, where it isn't the top. */
  within?: string;
  /** The whole document that is edited. */
  document?: unknown;
  /** Where in the document the edited entry stands. */
  place?: string;
  /** Choices that go before those of `opts`. */
  enum?: readonly unknown[];
  /** A new value makes choice widgets read their choices again. */
  hash?: unknown;
  className?: string;
  /** Id of the record that is being edited. */
  parentId?: string;
  /** It says something of another person than the one who fills it in: nothing of this device belongs there. */
  isAboutOthers?: boolean;
};
