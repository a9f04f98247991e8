import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { dayjs } from "../../../core/support/dates";

/** Lets pickers read months by the names that they write. dayjs expects other ones in half of the languages. */
export class DateWords extends AdapterDayjs {
  override parse = (date: string, format: string) => {
    if (date === "") return null;
    const [word] = /M{3,4}/.exec(format) ?? [];
    const year = dayjs("2001-01-01").locale(this.getCurrentLocaleCode());
    const names = word ? Array.from({ length: 12 }, (_, month) => year.month(month).format(word)) : [];
    const inFigures = names.reduce(
      (text, name, month) => text.replace(` ${name} `, ` ${month + 1} `),
      ` ${date} `,
    );
    return dayjs(inFigures.trim(), format.replace(/M{3,4}/, "M"), this.locale, true);
  };
}
