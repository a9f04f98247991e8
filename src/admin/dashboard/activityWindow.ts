import { dayjs } from "../../core/support/dates/dates";

/** From the end of a week that lies so far back until tomorrow. */
export const activityWindow = (count: number, unit: "week" | "month") => ({
  from: dayjs().subtract(count, unit).endOf("isoWeek"),
  until: dayjs().add(1, "day"),
});
