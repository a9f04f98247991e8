import { useState } from "react";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "./asText";

/**
 * An input that shows the default while the value is empty. While somebody is typing, an emptied input stays
 * empty, so that the default doesn't come back under the cursor.
 */
export function useDefaultedText(props: FieldWidgetProps) {
  const { field, value, change } = props;
  const [isCleared, setCleared] = useState(false);
  const defaultText = asText(SelectOptions.getDefaultValue(props));
  return {
    value: asText(value) || (isCleared ? "" : defaultText),
    placeholder: defaultText || undefined,
    onChange: (event: { target: { value: string } }) => {
      setCleared(event.target.value === "");
      change(field, event.target.value);
    },
    onBlur: () => setCleared(false),
  };
}
