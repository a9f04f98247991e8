import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { type CronMaskElement, CronMaskParser, type DatePart } from "./CronMaskParser";

type DateLike = Dayjs | Date | string;

/** Tests a date against a day mask: minute, hour, day of the month, month, day of the week. */
export class CronMaskMatcher {
  readonly contextDate: Dayjs;

  constructor(context: { date?: DateLike }) {
    this.contextDate = dayjs(context.date);
  }

  /** A mask that can't be read admits no date. */
  static run(mask: string | null | undefined, context: { date?: DateLike } = {}): boolean {
    if (!mask) return true;
    try {
      return new CronMaskMatcher(context).run(mask);
    } catch (error) {
      console.error((error as Error).message);
      return false;
    }
  }

  run(mask: string): boolean {
    return this.processResult(mask, CronMaskParser.parse(mask));
  }

  processResult(_mask: string, elements: CronMaskElement[]): boolean {
    return elements.every((element) => this.processElement(element));
  }

  processElement(element: CronMaskElement): boolean {
    if (element.kind === "*") return true;
    const value = this.datePartValue(element.element);
    if (value === undefined) return false;
    switch (element.kind) {
      case "scalar":
        return element.value === value;
      case "series":
        return element.ls.includes(value);
      case "range":
        return element.low <= value && value <= element.high;
      default:
        return false;
    }
  }

  /** Months count from 0, days of the week from 1 (Monday). */
  datePartValue(part: DatePart | undefined): number | undefined {
    switch (part) {
      case "minute":
        return this.contextDate.minute();
      case "hour":
        return this.contextDate.hour();
      case "dayOfMonth":
        return this.contextDate.date();
      case "month":
        return this.contextDate.month();
      case "isoWeekday":
        return this.contextDate.isoWeekday();
      default:
        return undefined;
    }
  }
}
