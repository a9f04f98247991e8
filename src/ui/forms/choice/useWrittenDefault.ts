import { useEffect } from "react";
import { isMissing } from "../../../core/support/isMissing";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/**
 * Reports the default after every drawing in which the value is still empty, so that it lands in the document
 * without anybody touching the field.
 */
export function useWrittenDefault(
  { field, value, change }: FieldWidgetProps,
  defaultValue: unknown,
  isEmpty: boolean = !value,
): void {
  useEffect(() => {
    if (isEmpty && !isMissing(defaultValue) && value !== defaultValue) change(field, defaultValue);
  });
}
