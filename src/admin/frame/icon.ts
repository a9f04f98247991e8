import type { TextId } from "../../locales/TextId";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { iconChoices } from "./iconChoices";

type Options = {
  resource?: TextId;
  /** What stands there without an icon of its own. */
  none?: string;
  className?: string;
};

/** Chooses an icon by its look. */
export const icon = (path: string, options: Options = {}): FieldSpec => {
  const { resource = "admin.form.icon", none = "None", className } = options;
  return { path, resource, kind: FieldKind.ICON, opts: [["", none], ...iconChoices], config: { className } };
};
