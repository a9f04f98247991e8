/*
 * Turns stored values into what a screen shows, without parsing a template. applyFormat splits a
 * format text and applyWithFields unpacks a column's description; both hand over to applyWith,
 * whose switch does the formatting. transformDisplay stands apart and changes only texts. A name
 * that the switch doesn't know leaves the value as it is.
 */
import { dayjs, inGivenOrder } from "../../core/support/dates/dates";
import { formatNumber } from "../../core/support/numbers/numbers";
import { capitalized } from "../../core/support/texts/texts";
import { asText } from "./asText";
import { numberText, shownNumber } from "./shownNumber";

const standardPattern = "0,0";

/** The small transforms with which screens show stored values. */
export const DisplayTransform = {
  transformDisplay(value: unknown, kind?: string | null): unknown {
    // 0 and false count as nothing to show here, just like an empty text.
    if (!value) return undefined;
    if (typeof value !== "string") return value;
    switch (kind) {
      case "capitalize":
        // A text as the pattern replaces its first match alone: "full-time-job" becomes "Full
        // time-job".
        return capitalized(value.replace("-", " "));
      case "upper":
        return value.toUpperCase();
      case "de-kebab":
        return value.replace("-", " ");
      default:
        return value;
    }
  },

  /** Formats by a text like "{numeral:0.0}", with or without its braces. */
  applyFormat(spec: string, value: unknown): unknown {
    const [name, parameter] = spec.replace(/^[{}]+|[{}]+$/g, "").split(":");
    return DisplayTransform.applyWith(name!, parameter, value);
  },

  applyWith(name: string, parameter: string | undefined, value: unknown): unknown {
    switch (name) {
      case "numeral":
        return numberText(value, parameter ?? standardPattern);
      case "abs":
        return formatNumber(Math.abs(shownNumber(value)), parameter ?? standardPattern);
      case "time": {
        // Drops zero hours and the zero before the minutes: 125 comes as "0:02:05" and leaves as
        // "2:05", while 3725 keeps its "1:02:05".
        const time = formatNumber(shownNumber(value), "00:00:00").replace(/^(-?)0:0?/, "$1");
        return parameter === "minutes" ? time.slice(0, -3) : time;
      }
      case "status":
        return capitalized(asText(value));
      case "date": {
        // Without a value, dayjs would read today.
        const date = dayjs((value || null) as string);
        return date.isValid() ? date.format(parameter && inGivenOrder(parameter)) : "";
      }
      default:
        return value;
    }
  },

  /** Formats a column's value by the column's description: path, format name, parameter. */
  applyWithFields(field: string | string[], value: unknown): unknown {
    if (!Array.isArray(field)) return value;
    return DisplayTransform.applyWith(field[1] ?? "raw", field[2], value);
  },
};
