import { button, clients, followMenu, lookElsewhere, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size } of clients) {
  test.describe(`programs on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone" });

    test("a member does a task of today, and sees it done on the day and on its card", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My days");
      const card = page.locator(".program-card").filter({ hasText: /DAY\s*10(?!\d)/ });
      const done = card.locator(".fa-check-circle");
      await expect(done).toHaveCount(2);
      await card.click();

      const day = page.getByRole("dialog").filter({ hasText: "Day 10" });
      const open = day.getByRole("img", { name: "To do" });
      await expect(open).toHaveCount(3);
      // An old phone shows nothing for a second, and people press again.
      await day.getByRole("button", { name: "How are you today?" }).evaluate((task: HTMLElement) => {
        task.click();
        task.click();
      });

      const editor = page.getByRole("dialog", { name: "Write" });
      await editor.getByRole("button", { name: "Submit" }).click();
      await expect(editor).toBeHidden();

      await expect(day.getByRole("img", { name: "Done" })).toHaveCount(3);
      await expect(open).toHaveCount(2);
      await day.getByRole("button", { name: "Close" }).click();
      await expect(done).toHaveCount(3);
      await expect(card).toBeFocused();

      await card.click();
      await day.getByRole("button", { name: "Move for 20 minutes" }).click();
      await button(page, "Edit").click();
      const minutes = page.getByRole("textbox", { name: "Minutes" });
      await minutes.fill("75");
      await lookElsewhere(page);
      await expect(minutes).toHaveValue("75");
    });

    test("what can't be read isn't shown as still to be done, and is there by itself when it can", async ({
      page,
      sandboxPort,
    }) => {
      let isIll = true;
      await page.route("**/user/graphql", (route) =>
        isIll && route.request().postData()?.includes("dispatchData")
          ? route.fulfill({ status: 500 })
          : route.fallback(),
      );
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My days");
      const card = page.locator(".program-card").filter({ hasText: /DAY\s*10(?!\d)/ });
      const note = page.getByText("Not everything could be loaded.");
      await expect(note).toBeVisible();
      await expect(card.locator(".fa-question-circle")).toHaveCount(5);
      await card.click();
      const day = page.getByRole("dialog").filter({ hasText: "Day 10" });
      await expect(day.getByRole("img", { name: "Not known yet" })).toHaveCount(5);

      isIll = false;
      await expect(day.getByRole("img", { name: "Done" })).toHaveCount(2, { timeout: 20_000 });
      await expect(note).toHaveCount(0);
    });

    test("an opened day stays over midnight, but not overnight, and today's card makes way for the next day's", async ({
      page,
      sandboxPort,
    }) => {
      await page.clock.install({ time: new Date().setHours(23) });
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My days");
      const tomorrow = page.locator(".program-card").filter({ hasText: /DAY\s*11(?!\d)/ });
      await expect(tomorrow).not.toBeInViewport({ ratio: 0.9 });
      await page
        .locator(".program-card")
        .filter({ hasText: /DAY\s*10(?!\d)/ })
        .click();
      const day = page.getByRole("dialog").filter({ hasText: "Day 10" });
      await expect(day).toBeVisible();
      await page.clock.fastForward("02:00:00");
      await expect(day.getByRole("button", { name: "How are you today?" })).toBeVisible();
      await day.getByRole("button", { name: "Close" }).click();
      await expect(tomorrow).toBeInViewport({ ratio: 0.9 });
      // Its card comes into view before the row stands, and only then is its day the chosen one.
      await expect(page.locator("[aria-current=date][aria-pressed=true]")).toBeVisible();
      await page.clock.fastForward("24:00:00");
      await expect(tomorrow).not.toBeInViewport({ ratio: 0.9 });

      await page
        .locator(".program-card")
        .filter({ hasText: /DAY\s*12(?!\d)/ })
        .click();
      await expect(page.getByRole("dialog").filter({ hasText: "Day 12" })).toBeVisible();
      await page.clock.fastForward("24:00:00");
      await expect(page.getByRole("dialog").filter({ hasText: "Day 13" })).toBeVisible();
    });
  });
}
