import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { AvailabilityService } from "./AvailabilityService";

test("the days of a period begin where the hours count", async () => {
  const blank = { id: "a1", name: null, description: null, status: "active", query: null, priority: null };
  const stored = {
    ...blank,
    timeExpression: "1:9:00-5:17:00",
    timezone: "Pacific/Auckland",
    periodStart: "2026-03-27T11:00:00.000Z",
    periodEnd: null,
  };
  const otherClient = { ...stored, timezone: "America/New_York", periodStart: "2026-03-28T00:00:00.000Z" };
  const platform = fakePlatform({
    resourceAvailability: { resourceAvailability: [stored, otherClient] },
    updateResourceAvailability: { updateResourceAvailability: { id: "a1", result: true } },
  });
  const [window, foreign] = await AvailabilityService.Instance.ofResource("r1");
  expect(foreign?.periodStart).toBe("2026-03-28");
  expect(window?.periodStart).toBe("2026-03-28");
  // Summer ends there in between.
  await AvailabilityService.Instance.update({ ...window, periodEnd: "2026-04-06" });
  expect(platform.named("updateResourceAvailability")[0]?.variables).toMatchObject({
    periodStart: stored.periodStart,
    periodEnd: "2026-04-05T12:00:00.000Z",
  });
});
