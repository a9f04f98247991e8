import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { dayjs } from "../../../core/support/dates/dates";

/** Lets pickers take every time of the day, also today when the clocks are changed and one of its hours is missing. */
export class TimeOfDayUtils extends AdapterDayjs {
  override parse = (time: string, format: string) =>
    time === "" ? null : dayjs(`2001-01-01 ${time}`, `YYYY-MM-DD ${format}`, this.locale, true);
}
