import { clients, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size } of clients) {
  test.describe(`the wiki on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone" });

    test("a member reads down to a page, also after a reload, and back by the way they came", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "Notebooks");
      await page.getByRole("link", { name: "Coaching notebook" }).click();
      await page.getByRole("link", { name: "Breakfast that lasts" }).click();
      await expect(page.getByRole("listitem").filter({ hasText: "Ten minutes of peace" })).toBeVisible();

      const way = page.getByRole("navigation", { name: "Pages read" });
      await way.getByRole("link", { name: "Coaching notebook" }).click();
      await page.getByRole("link", { name: "On the road" }).click();
      await page.reload();
      await expect(page.getByText("Pack nuts")).toBeVisible();
      await way.getByRole("link", { name: "Notebooks" }).click();
      await expect(page.getByRole("heading", { name: "Notebooks" })).toBeVisible();
    });
  });
}
