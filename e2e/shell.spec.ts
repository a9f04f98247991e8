import type { Page } from "@playwright/test";
import { button, clients, expectSignedIn, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

/** The address within the client, whatever history it uses. */
const where = (page: Page) => page.url().replace(/^.*?localhost:\d+(\/phone\/#)?/, "");

for (const { client, home, size, path } of clients) {
  test.describe(`the shell of the ${client}`, () => {
    test.use({ viewport: size });

    test("every menu entry of both orgs leads to its screen", async ({ page, sandboxPort }) => {
      test.slow();
      const failures: string[] = [];
      page.on("pageerror", (error) => failures.push(String(error)));
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");

      for (const org of ["Harbour Leadership Academy", "Willow Health Coaching"]) {
        await followMenu(page, org);
        await expect(page.getByRole("banner").getByText(org)).toBeVisible();
        // The org's first screen closes what was opened on the way to it.
        await expect(page).not.toHaveURL(/\/start$/);
        // Many people double-click everything.
        await button(page, "Menu").dblclick();
        const drawer = page.getByRole("presentation").getByRole("link");
        const tabs = page.getByRole("banner").getByRole("tab");
        const links = [...(await drawer.all()), ...(await tabs.all())];
        const targets = await Promise.all(links.map((link) => link.getAttribute("href")));
        await page.keyboard.press("Escape");

        for (const href of targets.filter((target) => !target?.endsWith("/start"))) {
          await page.goto(href?.startsWith("#") ? `/phone/${href}` : `${href}`);
          await expectSignedIn(page);
          await expect(page.getByRole("main")).not.toBeEmpty();
          expect(decodeURI(where(page))).toBe(decodeURI(href?.replace(/^#/, "") ?? ""));
        }
      }
      expect(failures).toEqual([]);
    });

    test("back leads to the earlier screen, also to one of another org", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      const first = where(page);
      await followMenu(page, "Harbour Leadership Academy");
      await expect(page.getByRole("banner").getByText("Harbour Leadership Academy")).toBeVisible();
      await page.goBack();
      await expect(page.getByRole("banner").getByText("Willow Health Coaching")).toBeVisible();
      expect(where(page)).toBe(first);
    });

    test("a screen that can't be fetched says so, and comes when the line is back", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.context().setOffline(true);
      await followMenu(page, "About");
      await expect(page.getByRole("alert")).toContainText("problem loading");
      await button(page, "Try again").click();
      await expect(page.getByRole("alert")).toContainText("problem loading");
      // Once there is a line again, it comes without being asked.
      await page.context().setOffline(false);
      await expect(page.getByRole("heading", { name: "Carvoni" })).toBeVisible();
    });

    test("the search finds people once the typing has paused", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      const asked: string[] = [];
      page.on("request", (request) => {
        const query = request.postData() ?? "";
        if (query.includes("any contains")) asked.push(query);
      });
      // The shortcuts close when they lose the focus, and nothing else with them.
      await page.goto(path("/join"));
      await button(page, "New").focus();
      await button(page, "Search").dblclick();
      const search = page.getByRole("dialog");
      await search.getByRole("textbox", { name: "Search" }).pressSequentially("an'n", { delay: 50 });
      await expect(page.getByRole("heading", { name: "Users" })).toBeVisible();
      await expect.poll(() => asked.length).toBe(1);
      expect(asked[0]).toContain("all users where any contains 'an'\"");
      // The list is where it was after a look at somebody, and the next name can be typed at once.
      const found = page.getByRole("button", { name: "Priya Raman" });
      await found.click();
      await expect(page.getByRole("dialog", { name: "Profile" })).toBeVisible();
      await page.keyboard.press("Escape");
      await expect(search.getByRole("textbox", { name: "Search" })).toBeFocused();
      await expect(found).toBeInViewport();
      await button(page, "Clear").click();
      await expect(page.getByRole("heading", { name: "Users" })).toBeHidden();
      await expect(search.getByRole("textbox", { name: "Search" })).toBeFocused();
    });

    test("a join code is read however it is typed", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path("/join"));
      const code = page.getByRole("textbox", { name: "Enter code" });
      await code.fill("no-süch 1");
      await button(page, "Send").click();
      await expect(page.getByRole("alert")).toContainText("No match for code");
      await code.fill("har-bour ");
      await button(page, "Send").click();
      await button(page, "Join").click();
      await button(page, "Finish").click();
      await expect(page.getByRole("banner").getByText("Harbour Leadership Academy")).toBeVisible();
    });
  });
}

test.describe("in the shell", () => {
  test.use({ viewport: { width: 360, height: 640 }, inShell: true });

  test("a small phone's keyboard leaves room for the button behind what was typed", async ({
    page,
    sandboxPort,
  }) => {
    await page.goto("/phone/");
    await signIn(page, sandboxPort, "member@demo.test");
    await page.goto("/phone/#/join");
    await page.getByRole("textbox", { name: "Enter code" }).fill("none");
    await page.setViewportSize({ width: 360, height: 340 });
    await page.evaluate(() => dispatchEvent(new Event("keyboardDidShow")));
    // By force: a click would scroll it out from under what covers it.
    await button(page, "Send").click({ force: true });
    await expect(page.getByRole("alert")).toContainText("No match for code");

    await page.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
    await page.getByRole("link", { name: /Tomás Rivera/ }).click();
    // Large text takes as much more room.
    await page.setViewportSize({ width: 360, height: 280 });
    await page.getByRole("textbox", { name: "Message..." }).fill("A long message. ".repeat(30));
    await expect(button(page, "Send")).toBeInViewport({ ratio: 1 });
  });
});

test("a narrow window of the web keeps the way to every tab, and what is unread", async ({
  page,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(page.getByRole("tab", { name: /^\d+ Chat$/ })).toBeVisible();
  for (const name of ["People", "Stream", "Calendar", "Chat"]) {
    await page.getByRole("banner").getByRole("tab", { name }).click();
    await expect(page.getByRole("tab", { name, selected: true })).toBeInViewport();
  }
});

test("the shortcuts stay open wherever the mouse goes, and a press beside them opens nothing below", async ({
  page,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const shortcuts = button(page, "New");
  const open = async () => {
    await shortcuts.click();
    // Nothing closes them right after they opened.
    await page.waitForTimeout(600);
  };
  await open();
  await page.mouse.move(680, 400, { steps: 20 });
  await expect(shortcuts).toHaveAttribute("aria-expanded", "true");
  await page.mouse.click(680, 400, { delay: 100 });
  await expect(shortcuts).toHaveAttribute("aria-expanded", "false");
  await expect(page.getByRole("dialog")).toBeHidden();
  await open();
  await page.getByText("First visit", { exact: true }).click({ steps: 20, delay: 100 });
  await expect(page.getByRole("dialog")).toBeVisible();
});

test("only admins open the console, by menu or by address", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const org = where(page).split("/")[1];
  await page.goto(`/${org}/admin/home`);
  await expect(page.getByRole("main")).toContainText("for the admins");
  await page.getByRole("link", { name: "Go to the start page" }).click();
  await expect(page.getByRole("main")).not.toContainText("for the admins");
});
