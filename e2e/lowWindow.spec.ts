import { field, openConsole, openRecord, startAdmin } from "./console";
import { button, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

test.use({ viewport: { width: 683, height: 384 } });

test("with the browser at 200 % there is room to write, to read and to choose an hour", async ({
  page,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const [, org] = new URL(page.url()).pathname.split("/");

  // A lower window yet, in which the mouse still rests on the round button.
  await page.setViewportSize({ width: 683, height: 320 });
  await button(page, "New").click();
  const newPost = page.getByRole("menuitem", { name: "New post" });
  await expect(newPost).not.toBeInViewport({ ratio: 1 });
  await page.mouse.wheel(0, -200);
  await expect(newPost).toBeInViewport({ ratio: 1 });
  await newPost.click();
  await page.setViewportSize({ width: 683, height: 384 });
  await expect(page.getByRole("textbox", { name: "Say something..." })).toBeVisible();
  for (let line = 1; line <= 9; line++) {
    await page.keyboard.type(`Line ${line}`);
    await page.keyboard.press("Enter");
  }
  await expect(page.getByText("Line 6", { exact: true })).toBeInViewport({ ratio: 1 });
  await expect(page.getByText("Line 9", { exact: true })).toBeInViewport({ ratio: 1 });
  await page.reload();

  await followMenu(page, "Book a call");
  await button(page, "Next").click();
  await button(page, "Next").click();
  await page.locator("tr:nth-child(4) .month-day:enabled").last().click();
  await expect(button(page, "10:00am")).toBeInViewport({ ratio: 1 });

  await page.goto(`/${org}/chat`);
  await button(page, "Channels").click();
  await page.getByRole("link", { name: /Tomás Rivera/ }).click();
  await page.getByRole("textbox", { name: "Message..." }).fill("A long message. ".repeat(90));
  await expect(button(page, "Send")).toBeInViewport({ ratio: 1 });

  // The round button must not lie over the last day.
  await page.goto(`/${org}/calendar/mine`);
  await button(page, "Switch view").click();
  await page.getByRole("cell").last().getByRole("button").click();

  await page.goto("/profile");
  await expect
    .poll(async () => (await page.getByRole("tabpanel").boundingBox())?.height)
    .toBeGreaterThan(200);
});

test("with the browser at 200 % an admin sees the button that adds somebody, the first of many choices, whose hours they draw, and what they write", async ({
  page,
  sandboxPort,
}) => {
  const inLowWindow = () => page.setViewportSize({ width: 683, height: 384 });
  const inUsualWindow = () => page.setViewportSize({ width: 1366, height: 768 });
  await inUsualWindow();
  await startAdmin(page, sandboxPort, "groups");
  await openRecord(page, "Coaches", "User list");
  await inLowWindow();
  await field(page, "Search").first().fill("Maya");
  // The second click meets what has come in the name's place.
  await button(page, "Maya Cohen").dblclick({ delay: 60 });
  await expect(button(page, "Add")).toBeInViewport({ ratio: 1 });

  await inUsualWindow();
  await openConsole(page, "dashboard");
  await expect(page.getByText("30 days")).toBeAttached();
  await inLowWindow();
  await expect.poll(() => page.evaluate(() => document.documentElement.scrollHeight)).toBe(384);

  await inUsualWindow();
  await openConsole(page, "trackers");
  await openRecord(page, "Water", "Builder");
  await button(page, "+ Add property").click();
  await inLowWindow();
  await page.getByRole("combobox", { name: "Capture as" }).click();
  await page.keyboard.press("Home");
  await expect(page.getByRole("option").first()).toBeInViewport({ ratio: 1 });

  await inUsualWindow();
  await openConsole(page, "resources");
  await openRecord(page, "A talk with a coach", "Availability");
  await inLowWindow();
  await page.getByText("20:00", { exact: true }).scrollIntoViewIfNeeded();
  await expect(page.getByText("Tue", { exact: true })).toBeInViewport({ ratio: 1 });

  await inUsualWindow();
  await openConsole(page, "pages");
  await openRecord(page, "Welcome", "Content");
  await inLowWindow();
  await expect.poll(async () => (await field(page, "Text").boundingBox())?.height).toBeGreaterThan(200);
});

test("with the browser at 200 % a coach chooses days and reads charts", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  const [, org] = new URL(page.url()).pathname.split("/");

  await button(page, "New").click();
  await page.getByRole("menuitem", { name: "New post" }).click();
  await page.getByRole("button", { name: /^\w+ \d+, \d{4}$/ }).click();
  const calendar = page.getByRole("dialog", { name: "Choose a date" });
  const days = calendar.getByRole("gridcell", { name: /\d/ });
  await days.nth(9).hover();
  await page.mouse.wheel(0, -200);
  await expect(calendar.getByRole("button", { name: "Next" })).toBeInViewport({ ratio: 1 });
  await page.mouse.wheel(0, 200);
  await expect(days.last()).toBeInViewport({ ratio: 1 });

  await page.goto(`/${org}/calendar/mine`);
  await button(page, "Switch view").click();
  const next = button(page, "Next");
  const place = await next.boundingBox();
  await next.click();
  await expect(button(page, "Today")).toBeVisible();
  expect(await next.boundingBox()).toEqual(place);

  await page.goto(`/${org}/adminlite/users`);
  await page.getByRole("tab", { name: "Create user" }).click();
  await page.getByRole("textbox", { name: "First name" }).hover();
  await page.mouse.wheel(0, 2000);
  await expect(button(page, "Create user")).toBeInViewport({ ratio: 0.9 });

  const chart = page.locator("svg").filter({ hasText: /\d/ }).first();
  await page.goto(`/${org}/chart`);
  await button(page, "The team's week").click();
  await chart.scrollIntoViewIfNeeded();
  await expect(chart).toBeInViewport({ ratio: 1 });

  await page.goto(`/${org}/programs-dashboard`);
  await button(page, "Lighter in twelve weeks").click();
  // It still slides in.
  await button(page, "Early birds").press("Enter");
  await chart.scrollIntoViewIfNeeded();
  await expect(chart).toBeInViewport({ ratio: 1 });
});
