import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import AvailabilityEditor from "./AvailabilityEditor";

beforeEach(() => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: "admin" } as never;
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2026-03-04T12:00:00Z") });
});

test("hours that only have a last day begin today, so that they end with it", async () => {
  const stored = {
    id: "a1",
    name: "Until spring",
    timeExpression: "1:9:00-5:17:00",
    timezone: "Pacific/Auckland",
    periodStart: null,
    periodEnd: "2026-03-19T11:00:00.000Z",
  };
  const platform = fakePlatform({
    resourceAvailability: { resourceAvailability: [stored] },
    updateResourceAvailability: { updateResourceAvailability: { id: "a1", result: true } },
  });
  renderWithTexts(<AvailabilityEditor resourceId="r1" id="a1" onClose={vi.fn()} />);
  await userEvent.click(await screen.findByRole("button", { name: "Save" }));
  await vi.waitFor(() =>
    expect(platform.named("updateResourceAvailability")[0]?.variables).toMatchObject({
      // It is the 5th there.
      periodStart: "2026-03-04T11:00:00.000Z",
      periodEnd: stored.periodEnd,
    }),
  );
});
