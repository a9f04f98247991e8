import type { Page } from "@playwright/test";
import { openPage, startAdmin, startBeside } from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const pathOf = (page: Page, place: string) =>
  page.url().replace(/^(https?:\/\/[^/]+\/[^/]+).*/, `$1/${place}`);

/** A start shows what the device knows, and half a minute later what holds now. */
async function startAnew(page: Page): Promise<void> {
  await page.goto(pathOf(page, "stream/all/p1"));
  await expect(button(page, "Menu")).toBeVisible();
  const news = page.waitForResponse((answer) =>
    Boolean(answer.request().postData()?.includes("trackerLinks")),
  );
  await page.clock.runFor(30_000);
  await (await news).finished();
}

const planLink = (page: Page) => page.getByRole("link", { name: "My plan" });

/** What the member finds of a tracker, a page and a channel. */
async function expectToFind(page: Page, isThere: boolean): Promise<void> {
  await button(page, "Menu").click();
  await planLink(page).press("Enter");
  const plan = page.getByRole("heading", { name: "Today" });
  await expect(plan.or(page.getByText("This isn't here any more"))).toBeVisible();
  await expect(plan).toBeVisible({ visible: isThere });

  await page.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await expect(page.getByText("Sunday runners").first()).toBeVisible();
  await expect(page.getByText("Kitchen talk")).toBeVisible({ visible: isThere });

  await page.getByRole("banner").getByRole("tab", { name: "Stream" }).click();
  await button(page, "New").click();
  await page.getByRole("menuitem", { name: "New post" }).click();
  await page.getByRole("dialog", { name: "Write" }).getByRole("button", { name: "Options" }).click();
  const options = page.getByRole("dialog", { name: "Options" });
  await expect(options.getByRole("button", { name: "Activity" })).toBeVisible();
  await expect(options.getByRole("button", { name: "Meal" })).toBeVisible({ visible: isThere });
}

test("what an admin takes from a group and gives back goes and comes for its members", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "security2");
  const member = await startBeside(browser, sandboxPort);
  await member.clock.install();
  const give = async (tab: string, name: string, isGiven: boolean) => {
    await admin.getByRole("tab", { name: tab, exact: true }).click();
    const right = admin.getByRole("switch", { name: `${name}: Members`, exact: true });
    await right.setChecked(isGiven);
    await expect(right).toHaveAttribute("aria-disabled", "false");
  };
  const giveAll = async (isGiven: boolean) => {
    await give("Trackers", "Meal", isGiven);
    await give("Layouts", "My plan", isGiven);
    await give("Channels", "Kitchen talk", isGiven);
  };

  await giveAll(false);
  await startAnew(member);
  await expectToFind(member, false);

  await giveAll(true);
  await startAnew(member);
  await expectToFind(member, true);

  for (const isGiven of [false, true]) {
    await give("Navigation", "Web menu", isGiven);
    await startAnew(member);
    await button(member, "Menu").click();
    await expect(member.getByRole("link", { name: "Logout" })).toBeVisible();
    await expect(planLink(member)).toBeVisible({ visible: isGiven });
  }
});

test("a right that the server refuses to change stays as it was, and a lost answer costs nothing", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "security2");
  await page.getByRole("tab", { name: "Trackers", exact: true }).click();
  const right = page.getByRole("switch", { name: "Meal: Members", exact: true });
  const refusal = page.getByText("A permission could not be changed.");

  await tell(sandboxPort, { match: "removeLink", status: 500 });
  await right.click();
  await expect(refusal).toBeVisible();
  await expect(right).toBeChecked();
  await expect(refusal).toBeHidden({ timeout: 10_000 });

  await tell(sandboxPort, { match: "removeLink", lose: true });
  await right.click();
  await expect(right).toHaveAttribute("aria-disabled", "false");
  await expect(right).not.toBeChecked();
  await expect(refusal).toBeHidden();
});

test("a wrong right is undone without a mouse", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "security2");
  await page.getByRole("tab", { name: "Groups", exact: true }).focus();
  for (let step = 0; step < 4; step++) await page.keyboard.press("ArrowRight");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("switch", { name: "Activity: Coaches" })).toBeVisible();
  await page.keyboard.press("Tab");
  await page.keyboard.press("ArrowRight");
  await page.keyboard.press("ArrowDown");
  const right = page.getByRole("switch", { name: "Pause: Founding members" });
  await expect(right).toBeVisible();
  await page.keyboard.press("ArrowRight");
  await expect(right).toBeFocused();
  await page.keyboard.press("Space");
  await expect(right).toBeChecked();
  await expect(right).toHaveAttribute("aria-disabled", "false");
  await page.keyboard.press("Space");
  await expect(right).not.toBeChecked();
});

test("what is linked and unlinked at once holds in its order, also over a reload on another page", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "security2");
  const rights = page.getByRole("switch", { name: /: Founding members$/ });
  const expectAll = async (isLinked: boolean) => {
    await page.getByRole("tab", { name: "Trackers", exact: true }).click();
    await expect(rights.first()).toBeVisible();
    await expect(rights.and(page.locator(`[aria-checked="${!isLinked}"]`))).toHaveCount(0);
  };
  await expectAll(false);
  await tell(sandboxPort, { match: "addLink", delay: 5000, times: 8 });
  await button(page, "Link all to Founding members").click();
  await page.getByRole("tab", { name: "Layouts", exact: true }).click();
  await expectAll(true);
  await button(page, "Unlink all from Founding members").click();
  await expectAll(false);
  await button(page, "Link all to Founding members").click();

  await openPage(page, "Home");
  await page.reload();
  await expect(page.getByRole("navigation").getByRole("link", { name: "Home" })).toBeVisible();
  await openPage(page, "Security");
  await expectAll(true);
  await expect(rights.and(page.locator('[aria-disabled="true"]'))).toHaveCount(0);
  await expectAll(true);
});
