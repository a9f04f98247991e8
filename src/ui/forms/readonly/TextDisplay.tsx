/*
 * Shows a value as text, capitalized if its options ask for it, with the default and then dashes
 * as fallbacks.
 */
import { capitalized } from "../../../core/support/texts/texts";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "../text/asText";

export default function TextDisplay(props: FieldValueDisplayProps) {
  return <>{shownText(props) || "---"}</>;
}

export function shownText({ value, opts, defaultValue }: FieldValueDisplayProps): string {
  const isCapitalized = value && opts?.transform === "capitalize";
  // The default is shown as it is, without capitalizing.
  return asText((isCapitalized ? capitalized(asText(value)) : value) || defaultValue);
}
