import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { type CalendarDay, todayHere } from "./calendarDay";
import { type Dayjs, dayjs, machineFormat } from "./dates";

const isDay = (text: string) => /^\d{4}-\d\d-\d\d$/.test(text);

/**
 * The day that the member chose last in this org's dashboards. It counts on the day on which it was chosen: whoever
 * comes back tomorrow sees tomorrow.
 */
export const dashboardDate = {
  load(): Dayjs {
    const stored = LocalStore.Instance.getOrgItem(StorageKeys.dashboardDate, "");
    const [day = "", chosenOn]: CalendarDay[] = stored.split(" ");
    return isDay(day) && chosenOn === todayHere() ? dayjs(day) : dayjs();
  },

  save(date: Dayjs): void {
    const day = machineFormat(date);
    const isToday = day === todayHere();
    LocalStore.Instance.setOrgItem(StorageKeys.dashboardDate, isToday ? "today" : `${day} ${todayHere()}`);
  },
};
