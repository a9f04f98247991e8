import { dayjs } from "../../core/support/dates/dates";

/** "3 hours ago". The server's clock may be a little ahead, but nothing was written in the future. */
export function timeAgo(time?: string | null): string {
  const written = dayjs(time ?? undefined);
  const now = dayjs();
  return (written.isAfter(now) ? now : written).from(now);
}
