import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** What people change in the settings of their own profile. */
export const settingsFields: readonly FieldSpec[] = [
  { path: "first", resource: "form.first", title: "First" },
  { path: "last", resource: "form.last", title: "Last" },
  { path: "name", resource: "form.display-as", title: "Display as" },
  { path: "mobile", resource: "search.filter.phone", title: "Phone", kind: FieldKind.PHONE },
  { path: "timezone", resource: "form.timezone", title: "Timezone", kind: FieldKind.TIMEZONE },
  { path: "locale", resource: "form.language", title: "Language", kind: FieldKind.LANGUAGES },
  { path: "translate", resource: "profile.translate", title: "Translate output", kind: FieldKind.LANGUAGES },
];
