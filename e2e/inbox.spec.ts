import type { Page } from "@playwright/test";
import { button, clients, followMenu, lookElsewhere, signIn } from "./people";
import { expect, tell, test } from "./platform";

async function openInbox(page: Page, sandboxPort: number, home: string) {
  await page.goto(home);
  await signIn(page, sandboxPort, "trainer@demo.test");
  await followMenu(page, "Inbox");
  return (title: string) => page.locator(".inbox-line", { hasText: title });
}

test("a coach works off the morning's inbox on the phone", async ({ page, sandboxPort }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  const line = await openInbox(page, sandboxPort, "/phone/");
  await expect(line("has set new goals")).toHaveCount(2);

  // Opening it moves it on by itself; agreeing closes and ends it.
  await line("has set new goals").first().click();
  await button(page, "Agreed").click();
  await expect(line("has set new goals")).toHaveCount(1);

  // How to reach the person is known later than what can be done, and moves nothing.
  await tell(sandboxPort, { match: "query user(", delay: 1500 });
  await line("has filled in the first form").first().click();
  const choice = button(page, "Not now");
  await choice.click({ trial: true });
  const place = await choice.boundingBox();
  await expect(page.getByRole("dialog").getByLabel("Chat", { exact: true })).toBeVisible();
  expect(await choice.boundingBox()).toEqual(place);
  await button(page, "Close").click();

  await line("had a hard day").first().click();
  await button(page, "Write a note").click();
  await page.getByRole("textbox", { name: "In a nutshell" }).fill("Needs a lighter plan");
  await page.getByRole("textbox", { name: "Next step" }).fill("Call on Tuesday\nSend the recipes");
  await button(page, "Submit").click();
  await expect(page.getByText("The next check-in decides")).toBeVisible();
  await expect(page.getByText("Call on Tuesday")).toHaveText(/Tuesday\nSend/, { useInnerText: true });
  await page.getByText("Needs a lighter plan").hover();
  await page.mouse.wheel(0, 2000);
  await expect(button(page, "Remove")).toBeInViewport({ ratio: 1 });
  await expect(button(page, "Close")).toBeInViewport({ ratio: 1 });
});

test("a step that can't be saved at first is taken at the second try", async ({ page, sandboxPort }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  const line = await openInbox(page, sandboxPort, "/");
  const form = line("has filled in the first form");
  await expect(form).toHaveCount(5);
  await form.first().click();

  const entry = page.getByRole("dialog");
  await tell(sandboxPort, { match: "mutation advanceInboxStep", status: 500 });
  await entry.getByText("Not now").click();
  await expect(page.getByText("That could not be saved. Please try again.")).toBeVisible();
  await page.waitForTimeout(1600);
  await entry.getByText("Not now").click();
  // The step that follows offers other choices.
  await expect(entry.getByText("Not now")).toBeHidden();
  await expect(entry.getByText("Say hello", { exact: true })).toBeVisible();

  await entry.getByText("Remove", { exact: true }).click();
  await entry.getByText("Confirm remove").click();
  await expect(entry).toBeHidden();
  await expect(form).toHaveCount(4);
});

test("who goes back from a chat finds the entry that led there, and its place in the list", async ({
  page,
  sandboxPort,
}) => {
  await page.setViewportSize({ width: 390, height: 500 });
  const line = await openInbox(page, sandboxPort, "/phone/");
  const last = line("had a hard day").last();
  // Pressed twice, opened once.
  await last.dblclick();
  const entry = page.getByRole("dialog");
  await button(page, "Ask how it is going").click();
  await expect(entry).toBeHidden();
  // As long as it takes to write a word: by then the entry has moved on, and comes later than the list.
  await page.waitForTimeout(2000);
  await page.goBack();
  await expect(entry).toBeVisible();
  await page.goBack();
  await expect(entry).toBeHidden();
  await expect(last).toBeFocused();
  await expect(last).toBeInViewport();

  await last.click();
  await lookElsewhere(page);
  await expect(entry).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(entry).toBeHidden();
  await page.goBack();
  await expect(last).toBeHidden();
});

test.describe("by touch", () => {
  test.use({ viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true });

  test("who goes back from a chat finds the inbox among the chats as far down as it was", async ({
    page,
    sandboxPort,
  }) => {
    const line = await openInbox(page, sandboxPort, "/phone/");
    await page.getByRole("tab", { name: "Chat" }).tap();
    await page.getByRole("link", { name: "Your inbox" }).tap();
    await line("Theo has filled in").scrollIntoViewIfNeeded();
    const low = line("had a hard day").last();
    const place = await low.boundingBox();
    await low.tap();
    const ask = button(page, "Ask how it is going");
    await ask.waitFor();
    // A tap on what nobody can have seen yet doesn't count.
    await expect(async () => {
      if (await ask.isVisible()) await ask.tap({ timeout: 1000 });
      await expect(page.getByRole("dialog")).toBeHidden({ timeout: 2000 });
    }).toPass();
    await page.goBack();
    await button(page, "Close").tap();
    await expect(low).toBeFocused();
    await expect.poll(() => low.boundingBox()).toEqual(place);
  });
});

for (const { client, home, size } of clients) {
  test(`a profile over an entry leads on from it, and Back leads to the entry, on the ${client}`, async ({
    page,
    sandboxPort,
  }) => {
    await page.setViewportSize(size);
    const line = await openInbox(page, sandboxPort, home);
    await line("had a hard day").first().click();
    const entry = page.getByRole("dialog").filter({ hasText: "Ask how it is going" });
    const profile = page.getByRole("dialog", { name: "Profile" });
    for (const { way, place } of [
      { way: "Chat", place: /\/chat\// },
      { way: "Page", place: /\/user\// },
    ]) {
      await entry.locator(".dispatch-header").getByRole("button").first().click();
      await profile.getByLabel(way, { exact: true }).click();
      await expect(entry).toBeHidden();
      await expect(page).toHaveURL(place);
      await page.goBack();
      await expect(entry).toBeVisible();
      await expect(profile).toBeHidden();
    }
    await page.goBack();
    await expect(entry).toBeHidden();
    await expect(line("had a hard day").first()).toBeVisible();
  });
}

test("a note that still waits is not asked for again when its entry is opened anew", async ({
  context,
  page,
  sandboxPort,
}) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  const line = await openInbox(page, sandboxPort, "/");
  await line("had a hard day").first().click();
  const choice = button(page, "Write a note");
  await choice.click();
  await page.getByRole("textbox", { name: "In a nutshell" }).fill("Needs a lighter plan");
  await context.route("**/*", (route) =>
    route.request().postData()?.includes("createUserDispatch") ? route.abort() : route.fallback(),
  );
  await button(page, "Submit").click();
  await expect(page.getByRole("textbox", { name: "In a nutshell" })).toBeHidden();
  await expect(choice).toBeFocused();
  await button(page, "Close").click();
  await line("had a hard day").first().click();
  await expect(choice).toBeDisabled();
  await context.unrouteAll();
  await expect(page.getByText("The next check-in decides")).toBeVisible();
  await expect(page.getByText("Needs a lighter plan")).toHaveCount(1);
});

test("Tab goes on in the inbox where keys have scrolled to", async ({ page, sandboxPort }) => {
  await page.setViewportSize({ width: 1366, height: 768 });
  const line = await openInbox(page, sandboxPort, "/");
  const last = line("Theo has filled in the first form");
  await expect(last).toBeVisible();
  await page.keyboard.press("End");
  await expect(last).toBeInViewport({ ratio: 1 });
  await page.keyboard.press("Tab");
  await expect(page.locator(".inbox-line:focus")).toBeInViewport();
  await expect(last).toBeInViewport({ ratio: 1 });
  await last.focus();
  // The browser scrolls no further for a key that follows at once, faster than by hand.
  await page.waitForTimeout(100);
  await page.keyboard.press("Home");
  await expect.poll(() => page.evaluate(() => window.scrollY)).toBe(0);
  await page.keyboard.press("Tab");
  await expect(page.locator(".inbox-line").first()).toBeFocused();
});
