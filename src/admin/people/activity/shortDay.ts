import { dayjs } from "../../../core/support/dates/dates";

export const shortDay = (date?: string | null): string => (date ? dayjs(date).format("ll") : "");
