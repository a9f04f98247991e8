import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { type Dayjs, dayjs, machineFormat } from "./dates";

const today = "today";

/** The day that the member looked at last in this org's dashboards. Who looked at today sees today again tomorrow. */
export const dashboardDate = {
  load(): Dayjs {
    const stored = LocalStore.Instance.getOrgItem(StorageKeys.dashboardDate);
    const date = dayjs(!stored || stored === today ? undefined : stored);
    return date.isValid() ? date : dayjs();
  },

  save(date: Dayjs): void {
    const isToday = machineFormat(date) === machineFormat(dayjs());
    LocalStore.Instance.setOrgItem(StorageKeys.dashboardDate, isToday ? today : date.toISOString());
  },
};
