import { dayjs } from "../../../core/support/dates";
import { asText } from "./asText";

/** A stored date to read; what is no date stays as it is stored. */
export function dateText(value: unknown, format = "LLL"): string {
  const date = dayjs(value as string);
  return date.isValid() ? date.format(format) : asText(value);
}
