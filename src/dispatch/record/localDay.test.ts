/*
 * Checks `localDay` for readers and writers in zones at both ends of the clock, by switching the
 * process's own time zone before each call.
 */
import { afterEach, describe, expect, test } from "vitest";
import { dayjs } from "../../core/support/dates/dates";
import { localDay } from "./localDay";

const zones = ["Pacific/Kiritimati", "Europe/Stockholm", "America/Los_Angeles", "Pacific/Pago_Pago"];
const own = process.env.TZ;
afterEach(() => {
  // Assigning undefined would store the text "undefined", so an unset zone has to be deleted.
  if (own === undefined) delete process.env.TZ;
  else process.env.TZ = own;
});

describe.each(zones)("for a reader in %s", (zone) => {
  test.each(zones)(
    "what was written in %s stands on the reader's day, from midnight to midnight",
    (writer) => {
      process.env.TZ = zone;
      for (const time of ["00:00", "09:30", "23:59"]) {
        // Midnight in Kiritimati (UTC+14) is exactly 14 hours before UTC midnight of `when`, which
        // `localDay` still accepts.
        const start = dayjs.tz(`2026-05-05 ${time}`, writer);
        const day = start.tz(zone).format("YYYY-MM-DD");
        expect(localDay({ when: "2026-05-05", startTime: start.toISOString() })).toBe(day);
      }
    },
  );

  // These lie outside the window of -14 to 36 hours: the second at -16, the third at 38.
  test.each(["2025-12-30T08:00:00Z", "2026-05-04T08:00:00Z", "2026-05-06T14:00:00Z"])(
    "an entry whose time kept the date of its plan, %s, stands on its own day",
    (startTime) => {
      process.env.TZ = zone;
      expect(localDay({ when: "2026-05-05", startTime })).toBe("2026-05-05");
    },
  );
});
