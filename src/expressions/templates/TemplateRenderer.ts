import { dayjs, inGivenOrder } from "../../core/support/dates/dates";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { isMissing } from "../../core/support/documents/isMissing";
import { getPath } from "../../core/support/documents/paths";
import { formatNumber, type Marks } from "../../core/support/numbers/numbers";
import { capitalized } from "../../core/support/texts/texts";
import { hasKeys } from "../conditions/existence";
import { asText } from "./asText";
import { numberText, shownNumber } from "./shownNumber";
import { type TemplateCallbacks, TemplateParser } from "./TemplateParser";

type DataRecord = object | null | undefined;

/** Fills the placeholders of one template from a user record and a data record. */
export class TemplateRenderer implements TemplateCallbacks {
  constructor(
    readonly contextId: string | null | undefined,
    readonly user: DataRecord,
    readonly data: DataRecord,
    readonly marks?: Marks,
  ) {}

  /** The filled text; nothing for an empty template, or one with a fault anywhere. */
  static run(
    template: string | null | undefined,
    user?: { id?: string | null } | null,
    data?: DataRecord,
    marks?: Marks,
  ): string | undefined {
    if (!template) return undefined;
    try {
      TemplateParser.options = new TemplateRenderer(user?.id, user, data, marks);
      return TemplateParser.parse(template);
    } catch (error) {
      console.error(`Error parsing [${template}]`, error);
      return undefined;
    }
  }

  resolve(scope: string, path: string): unknown {
    if (scope === "user") return getPath(this.user, path);
    if (scope === "opts" || scope === "values" || scope === "data") return getPath(this.data, path);
    return undefined;
  }

  symbol(name: string): unknown {
    return getPath(this.data, name);
  }

  directFormat(_name: string, _parameter?: string): string {
    return "direct";
  }

  /** A value exists when there is something to show: 0 and false do, an empty text or list doesn't. */
  exists(value: unknown): boolean {
    if (isMissing(value)) return false;
    return typeof value !== "object" || hasKeys(value as object);
  }

  empty(value: unknown): boolean {
    return !this.exists(value);
  }

  format(name: string, value: unknown, parameter?: string): string | undefined {
    if (name === "capitalize") return capitalized(asText(value));
    if (name === "upper") return spaced(asText(value)).toUpperCase();
    if (!value) return undefined;
    switch (name) {
      case "date":
      case "age": {
        const date = dayjs(value as string);
        if (!date.isValid()) return undefined;
        if (name === "age") return String(dayjs().diff(date, "year"));
        return date.format(parameter === undefined ? "MMM D, YYYY" : inGivenOrder(parameter));
      }
      case "time":
        return formatNumber(shownNumber(value), "00:00:00");
      case "numeral":
        return numberText(value, parameter ?? "0,0", this.marks);
      case "percent":
        return formatNumber(shownNumber(value), "0%");
      case "timeRange":
        return TimeRanges.range(asText(value));
      default:
        return undefined;
    }
  }
}

/** Names of values as words: "firstName" and "first-name" are two each. All else stays as it was written. */
function spaced(text: string): string {
  return text
    .replace(/([\p{L}\p{N}])-+(?=[\p{L}\p{N}])|_+/gu, "$1 ")
    .replace(/[\p{Ll}\p{N}](?=\p{Lu})|\p{Lu}(?=\p{Lu}\p{Ll})/gu, "$& ")
    .replace(/\s+/g, " ")
    .trim();
}
