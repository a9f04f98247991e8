import { button, clients, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size, path } of clients) {
  test.describe(`shared components on the ${client}`, () => {
    test.use({ viewport: size });

    test("work by keyboard alone, and give the focus back", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path("/test"));
      const press = (key: string) => page.keyboard.press(key);

      const opener = button(page, "Action sheet");
      await opener.press("Enter");
      const sheet = page.getByRole("dialog", { name: "Dispatch" });
      await sheet.getByRole("button", { name: "Edit dispatch" }).press("Enter");
      await expect(sheet).toBeHidden();
      await expect(opener).toBeFocused();

      const search = page.getByRole("search").getByRole("textbox").first();
      await search.fill("lunch");
      await page.getByRole("search").getByRole("button", { name: "Clear" }).press("Enter");
      await expect(search).toHaveValue("");

      const cards = page.getByRole("group", { name: "Cards" });
      await cards.focus();
      for (let step = 0; step < 3; step++) await press("ArrowRight");
      // Its copies wait beyond both ends of the row.
      await expect(cards.getByText("Card 4").nth(1)).toBeInViewport();

      const text = page.getByRole("region", { name: "Text editor" }).getByRole("textbox");
      await text.press("Control+Home");
      await page.keyboard.type("Dear all, ");
      await expect(text).toContainText("Dear all, Week one");
      // Or browsers translate what people write, and it is stored so.
      await expect(page.locator("[contenteditable=true]:not([translate=no])")).toHaveCount(0);
      await press("Tab");
      await expect(text).not.toBeFocused();
    });
  });
}
