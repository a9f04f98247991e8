import type { TextId } from "../../locales/TextId";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** A dropdown whose choices are words that read better with a capital: "date-time" as "Date time". */
export function choice(
  path: string,
  resource: TextId,
  choices: readonly (string | readonly [word: string, shown: string])[],
  shown?: string,
  conditional?: FieldSpec["conditional"],
): FieldSpec {
  return {
    path,
    resource,
    kind: FieldKind.DROPDOWN,
    opts: choices,
    default: shown,
    config: { transform: "capitalize" },
    conditional,
  };
}
