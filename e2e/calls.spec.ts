import type { Page } from "@playwright/test";
import { button, followMenu, lookElsewhere, openPeople, signIn } from "./people";
import { expect, tell, test } from "./platform";

/** What the demo has planned lies within a month: the month after the next is free on every day of the year. */
async function showFreeMonth(page: Page) {
  await button(page, "Next").click();
  await button(page, "Next").click();
}

async function chooseDay(page: Page) {
  await showFreeMonth(page);
  await page.locator("tr:nth-child(2) .month-day:enabled").first().click();
}

test("a coach can't book the time that a member has taken meanwhile, and takes part in the member's call", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const open = async (email: string, screen: string) => {
    const page = await (await browser.newContext({ viewport: { width: 1440, height: 900 } })).newPage();
    await page.goto("/");
    await signIn(page, sandboxPort, email);
    await followMenu(page, screen);
    return page;
  };
  const coach = await open("trainer@demo.test", "Inbox");
  await coach.getByText("has filled in the first form").first().click();
  await button(coach, "Book a call").click();
  await chooseDay(coach);
  await button(coach, "10:00am").click();
  await lookElsewhere(coach);

  const member = await open("member@demo.test", "Book a call");
  await chooseDay(member);
  await button(member, "10:00am").click();
  await button(member, "Confirm 10:00am").dblclick();
  await expect(button(member, "Close")).toHaveAccessibleDescription(/^Date confirmed/);
  await button(member, "Close").click();
  // Pressed twice, booked once.
  await expect(member.locator(".mini-line", { hasText: "10:00 AM" })).toHaveCount(1);

  await button(coach, "Confirm 10:00am").click();
  await expect(coach.getByRole("alert")).toContainText("This time can’t be booked any more");
  await button(coach, "10:30am").click();
  await expect(coach.getByRole("alert")).toBeHidden();
  // In a low window, one reads down to what stands below the hours.
  await coach.setViewportSize({ width: 1440, height: 384 });
  await coach.mouse.wheel(0, 600);
  await button(coach, "Confirm 10:30am").click();
  await expect(coach.getByText("Date confirmed")).toBeInViewport({ ratio: 1 });
  await coach.setViewportSize({ width: 1440, height: 900 });
  await button(coach, "Close").last().click();
  // The entry lists what has come of it.
  await expect(coach.getByRole("dialog").getByText(/10:30 AM/)).toBeVisible();
  const tomas = sandbox.platform.personByEmail("trainer@demo.test")!.id;
  const call = sandbox.platform.orgs
    .flatMap(({ dispatches }) => dispatches.between(undefined, undefined))
    .reduce((one, other) => (one.createdAt > other.createdAt ? one : other));
  expect(call.userId).not.toBe(tomas);
  await expect
    .poll(() => call.actions.map(({ userId }) => userId).sort())
    .toEqual([tomas, call.userId].sort());

  await button(coach, "Close").click();
  await followMenu(coach, "My calls");
  await showFreeMonth(coach);
  await expect(coach.locator(".mini-line", { hasText: "10:30 AM" })).toHaveCount(1);
  await coach.setViewportSize({ width: 390, height: 900 });
  await expect(async () => {
    await coach.locator(".agenda-row").last().scrollIntoViewIfNeeded();
    await expect(coach.locator(".agenda-row", { hasText: "10:30 AM - 11" })).toHaveCount(1, { timeout: 500 });
  }).toPass();
});

test("an appointment is booked once, with its member, though the page is lost twice in the middle", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const calls = () =>
    sandbox.platform.orgs
      .flatMap(({ dispatches }) => dispatches.between(undefined, undefined))
      .filter(({ data }) => data?.includes('"video"'));
  const earlier = calls().length;
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await followMenu(page, "Book a call");
  await chooseDay(page);
  await button(page, "11:00am").click();
  await lookElsewhere(page);
  await expect(button(page, "Confirm 11:00am")).toBeVisible();
  await tell(sandboxPort, { match: "createUserDispatch", delay: 2000 });
  const sent = page.waitForRequest((request) => request.postData()?.includes("createUserDispatch") ?? false);
  await button(page, "Confirm 11:00am").click();
  await sent;
  await page.reload();
  await expect(page.getByText("Your appointment is being saved")).toBeVisible();
  await expect(button(page, "Confirm 11:00am")).toBeDisabled();
  await openPeople(page);
  // A request whose page went may be under way for twenty seconds.
  await expect(page.getByText("Date confirmed")).toBeVisible({ timeout: 40_000 });
  expect(calls()).toHaveLength(earlier + 1);
  const call = calls().find(({ startTime }) => startTime?.includes("T11:00"));
  const people = ["member@demo.test", "trainer@demo.test"].map(
    (email) => sandbox.platform.personByEmail(email)!.id,
  );
  await expect.poll(() => call?.actions.map(({ userId }) => userId).sort()).toEqual(people.sort());
});

test("a call rings, is answered and ends; one that fails leaves the dialler free", async ({
  browser,
  sandboxPort,
}) => {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  const page = await context.newPage();
  await page.goto("/phone/");
  await signIn(page, sandboxPort, "member@demo.test");
  await followMenu(page, "Phone");
  await expect(button(page, "Call")).toBeDisabled();
  for (const key of "498955501") await button(page, key).tap();
  await expect(page.getByText("0.02/minute")).toBeVisible();

  const menu = page.locator(".MobileMenu");
  await button(page, "Call").click();
  await expect(menu).toHaveClass(/fully-disabled/);
  await button(page, "Hang up").click();
  await expect(button(page, "Call")).toBeEnabled();
  await expect(menu).not.toHaveClass(/fully-disabled/);

  // The stand-in for the shell's plugin can't reach numbers that end like this.
  for (const key of "99") await button(page, key).tap();
  await button(page, "Call").click();
  await expect(button(page, "Hang up")).toBeVisible();
  await expect(button(page, "Call")).toBeEnabled();

  await button(page, "Call").click();
  await page.goBack();
  await expect(menu).not.toHaveClass(/fully-disabled/);
});
