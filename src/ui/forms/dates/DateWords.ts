import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { monthNamed } from "./monthNames";

/** Lets pickers read months by all that people call them. dayjs expects other names than it writes in half of the languages. */
export class DateWords extends AdapterDayjs {
  /** Stands in a month's place while it can mean several: pickers would take the first of them. */
  static typed?: string;

  constructor(options: ConstructorParameters<typeof AdapterDayjs>[0]) {
    super(options);
    const write = this.formatByString;
    this.formatByString = (date: Dayjs, format: string) => DateWords.typed ?? write(date, format);
    // From right to left, pickers turn the parts round: people would have to type the year first.
    const expand = this.expandFormat;
    this.expandFormat = (format) => {
      const parts = expand(format);
      return parts === format || document.dir !== "rtl" ? parts : parts.split(" ").reverse().join(" ");
    };
  }

  override parse = (date: string, format: string) => {
    if (date === "") return null;
    const parts = format.split(" ");
    const place = parts.findIndex((part) => /M{3,4}/.test(part));
    const words = date.split(" ");
    if (place >= 0) {
      // Some names have a blank.
      const length = words.length - parts.length + 1;
      const month = monthNamed(words.slice(place, place + length).join(" "), this.getCurrentLocaleCode());
      words.splice(place, length, month === undefined ? "?" : `${month + 1}`);
    }
    return dayjs(words.join(" "), format.replace(/M{3,4}/, "M"), this.locale, true);
  };
}
