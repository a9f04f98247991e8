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

const stored = {
  name: "Until spring",
  timeExpression: "1:9:00-5:17:00",
  timezone: "Pacific/Auckland",
  periodStart: null,
};

async function saveRenamed(periodEnd: string) {
  const id = `until ${periodEnd}`;
  const platform = fakePlatform({
    resourceAvailability: { resourceAvailability: [{ ...stored, id, periodEnd }] },
    updateResourceAvailability: { updateResourceAvailability: { id, result: true } },
  });
  renderWithTexts(<AvailabilityEditor resourceId="r1" id={id} onClose={vi.fn()} />);
  await userEvent.type(await screen.findByRole("textbox", { name: "Name" }), "!");
  await userEvent.click(screen.getByRole("button", { name: "Save" }));
  return vi.waitFor(() => platform.named("updateResourceAvailability")[0]!.variables);
}

// In Auckland it is the 5th, which began at 11:00 UTC.
test.each(["2026-03-19T11:00:00.000Z", "2026-03-04T11:00:00.000Z"])(
  "hours that only have a last day (%s) begin today, so that they end with it",
  async (periodEnd) => {
    expect(await saveRenamed(periodEnd)).toMatchObject({
      periodStart: "2026-03-04T11:00:00.000Z",
      periodEnd,
    });
  },
);

test("hours that are still booked after their last day stay open when somebody renames them", async () => {
  expect(await saveRenamed("2026-03-03T11:00:00.000Z")).toMatchObject({
    name: "Until spring!",
    periodStart: null,
  });
});
