import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { todayHere } from "./calendarDay";
import { type Dayjs, dayjs, machineFormat } from "./dates";

/** By it, a stored time names a day, which is the same in every zone. Any other is a moment. */
const noon = "T12:00:00.000Z";

/** The day that the member chose last in this org's dashboards. */
export const dashboardDate = {
  load(): Dayjs {
    const stored = LocalStore.Instance.getOrgItem(StorageKeys.dashboardDate, "today");
    const date = dayjs(stored.replace(noon, ""));
    return date.isValid() ? date : dayjs();
  },

  save(date: Dayjs): void {
    const day = machineFormat(date);
    LocalStore.Instance.setOrgItem(StorageKeys.dashboardDate, day === todayHere() ? "today" : day + noon);
  },
};
