import { Suspense } from "react";
import { isMissing } from "../../core/support/documents/isMissing";
import type { FieldValueDisplayProps } from "./FieldKindRecord";
import { fieldKindOf } from "./fieldKinds";
import TextDisplay from "./readonly/TextDisplay";

/** A stored value to read, written the way its kind of field is understood. */
export default function FieldValueDisplay(props: FieldValueDisplayProps) {
  return (
    <Suspense>
      <FieldValue {...props} />
    </Suspense>
  );
}

/** The same for places that wait until all of their values can be read. */
export function FieldValue(props: FieldValueDisplayProps) {
  const { display, value, defaultValue } = props;
  const { Display = TextDisplay, nameOf } = fieldKindOf(display);
  const name = nameOf?.(isMissing(value) ? defaultValue : value, props);
  return name === undefined ? <Display {...props} /> : name;
}
