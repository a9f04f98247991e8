import { type Dayjs, dayjs, inGivenOrder } from "../../../core/support/dates/dates";
import { getPath } from "../../../core/support/documents/paths";
import type { FieldConfig } from "../FieldSpec";
import { asText } from "./asText";

/** A stored date to read; what is no date stays as it is stored. */
export function dateText(value: unknown, config?: Pick<FieldConfig, "format" | "zone">, record?: unknown) {
  const date = dayjs(value as string);
  if (!date.isValid()) return asText(value);
  // A day has no time to show.
  const usual = /^\d{4}-\d\d-\d\d$/.test(asText(value)) ? "LL" : "LLL";
  const format = config?.format ? inGivenOrder(config.format) : usual;
  const there = config?.zone && inZone(date, asText(getPath(record, config.zone)));
  return there ? there.format(`${format} z`) : date.format(format);
}

/** Nothing for a zone that the browser doesn't know. */
function inZone(date: Dayjs, zone: string): Dayjs | undefined {
  try {
    return zone ? date.tz(zone) : undefined;
  } catch {
    return undefined;
  }
}
