import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import type { ReactElement } from "react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followBackKey } from "../../ui/dialogs/backKey";
import BookingScheduler from "./BookingScheduler";

const unset = "updatedAt createdAt name description periodStart periodEnd timezone".split(" ");
const nothing = Object.fromEntries(unset.map((name) => [name, null]));
const hours = (timeExpression: string) => ({
  resourceAvailability: [{ ...nothing, timeExpression }],
});
const button = (name: RegExp) => screen.queryByRole("button", { name });

function openScheduler(scheduler: ReactElement, open = "0:9:00-6:10:00") {
  vi.useFakeTimers({ now: new Date(2027, 1, 10, 12), toFake: ["Date"] });
  fakeSession();
  const platform = fakePlatform({
    resourceAvailability: hours(open),
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  renderWithTexts(scheduler);
  return platform;
}

/** Somebody chooses the last day that is shown. */
async function chooseDay(scheduler: ReactElement) {
  const platform = openScheduler(scheduler);
  await userEvent.click((await screen.findAllByRole("button", { name: /\d/ })).at(-1)!);
  await screen.findByRole("button", { name: /9:30/ });
  return platform;
}

test("the arrow keys lead over a weekend without hours", async () => {
  openScheduler(<BookingScheduler open userId="ann" />, "1:9:00-5:10:00");
  await vi.waitFor(() => expect(button(/Saturday, February 13/)).toHaveProperty("disabled", true));
  button(/Friday, February 12/)!.focus();
  await userEvent.keyboard("{ArrowRight}");
  expect(document.activeElement).toBe(button(/Monday, February 15/));
  // This leads back in the browser.
  await userEvent.keyboard("{Alt>}{ArrowLeft}{/Alt}");
  expect(document.activeElement).toBe(button(/Monday, February 15/));
  vi.useRealTimers();
});

test("the arrow keys, Home and End lead over a day's hours", async () => {
  await chooseDay(<BookingScheduler open userId="ann" />);
  const hours = screen.getAllByRole("button", { name: /^\d+:\d\d/ });
  hours[0]!.focus();
  for (const [key, hour] of [
    ["End", hours.at(-1)],
    ["ArrowLeft", hours.at(-2)],
    ["Home", hours[0]],
    ["ArrowRight", hours[1]],
  ]) {
    await userEvent.keyboard(`{${key}}`);
    expect(document.activeElement).toBe(hour);
  }
  vi.useRealTimers();
});

test("whoever chooses an hour goes on after midnight, unless it was taken back meanwhile", async () => {
  const platform = await chooseDay(<BookingScheduler open userId="ann" />);
  await userEvent.click(button(/9:30/)!);

  const passDay = () => {
    vi.setSystemTime(Date.now() + 86_400_000);
    act(() => void document.dispatchEvent(new Event("visibilitychange")));
  };
  passDay();
  expect(button(/Confirm 9:30/)).not.toBeNull();
  platform.answers.resourceAvailability = hours("0:14:00-6:15:00");
  passDay();
  await vi.waitFor(() => expect(button(/2:30/)).not.toBeNull());
  expect(button(/9:30/)).toBeNull();
  vi.useRealTimers();
});

test.each(["inline", "popup"])(
  "the back key leads from the hours of a day to the days (%s)",
  async (variant) => {
    followBackKey();
    const cancel = vi.fn();
    await chooseDay(<BookingScheduler open variant={variant} userId="ann" onCancel={cancel} />);
    const press = () => act(() => void document.dispatchEvent(new Event("backbutton")));
    press();
    expect(button(/9:30/)).toBeNull();
    expect(cancel).not.toHaveBeenCalled();
    press();
    expect(cancel).toHaveBeenCalledTimes(variant === "popup" ? 1 : 0);
    vi.useRealTimers();
  },
);
