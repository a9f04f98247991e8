import { button, clients, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size, path } of clients) {
  test.describe(`form fields on the ${client}`, () => {
    test.use({ viewport: size });

    test("are filled in, corrected and cleared by keyboard alone", async ({ page, sandboxPort }) => {
      test.slow();
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      await page.goto(path("/test"));
      const section = (title: string) =>
        page.locator("section").filter({ has: page.getByRole("heading", { name: title, exact: true }) });
      const press = (key: string) => page.keyboard.press(key);

      const text = section("Texts").getByRole("textbox", { name: "Text", exact: true }).first();
      await text.focus();
      await page.keyboard.type("Evening run");
      // A busy machine takes the typing in several goes, and each is undone by itself.
      await expect(async () => {
        await press("Control+z");
        await expect(text).toHaveValue("", { timeout: 100 });
      }).toPass();

      const language = section("Choices").getByRole("combobox", { name: "Language" }).first();
      await language.press("Enter");
      // Letters that come too late begin a new word.
      await expect(async () => {
        await page.keyboard.type("dans");
        await expect(page.getByRole("option", { name: "dansk" })).toBeFocused({ timeout: 100 });
      }).toPass();
      await press("Enter");
      await expect(language).toHaveText("dansk");
      await expect(language).toBeFocused();

      const tracker = section("From the org").getByRole("combobox", { name: "Tracker" }).first();
      await tracker.press("Enter");
      await press("End");
      await press("Enter");
      await expect(tracker).not.toHaveText("Not set");
      await tracker.press("Enter");
      await press("Home");
      await press("Enter");
      await expect(tracker).toHaveText("Not set");

      const kind = page.getByRole("combobox", { name: "Kind of lesson" });
      await expect(kind).toHaveText("Lesson");
      await kind.press("Enter");
      await press("End");
      await press("Enter");
      await expect(page.getByLabel("Notes (not for links)")).toBeDisabled();
      await kind.press("Enter");
      await press("ArrowUp");
      await press("Enter");
      await page.getByRole("textbox", { name: "Minutes (with a timer only)" }).press("Control+a");
      await page.keyboard.type("a few");
      await expect(page.getByText("Not a number")).toBeVisible();

      const lists = section("Colours, lists and texts");
      await lists.getByRole("button", { name: "Move 1 down" }).first().press("Enter");
      await expect(button(page, "Move 2 up").first()).toBeFocused();
      await expect(lists.getByLabel("Name").first()).toHaveValue("Build");
      await lists.getByRole("button", { name: "Remove 2" }).first().press("Enter");
      await button(page, "Delete").last().press("Enter");
      await expect(button(page, "Remove 1").first()).toBeFocused();

      await lists.getByRole("button", { name: "Add row" }).first().press("Enter");
      await page.keyboard.type("easy");
      await press("Tab");
      await page.keyboard.type("8");
      await press("Enter");
      await expect(lists.getByRole("row", { name: "easy 8" }).first()).toBeVisible();
    });
  });
}
