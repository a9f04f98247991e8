import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { todayHere } from "./calendarDay";
import { type Dayjs, dayjs, machineFormat } from "./dates";

/** The day that the member chose last in this org's dashboards. */
export const dashboardDate = {
  load(): Dayjs {
    const date = dayjs(LocalStore.Instance.getOrgItem(StorageKeys.dashboardDate, "today"));
    if (!date.isValid()) return dayjs();
    // A day that was chosen ahead is today once it has come, and whoever returns on the next one sees that.
    if (machineFormat(date) === todayHere()) dashboardDate.save(date);
    return date;
  },

  save(date: Dayjs): void {
    // At noon it is the same day in most other zones.
    const noon = date.startOf("day").hour(12).toISOString();
    const isToday = machineFormat(date) === todayHere();
    LocalStore.Instance.setOrgItem(StorageKeys.dashboardDate, isToday ? "today" : noon);
  },
};
