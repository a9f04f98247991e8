import { button, clients, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size, path } of clients) {
  test.describe(`a tracker entry on the ${client}`, () => {
    test.use({ viewport: size });

    test("what a member fills in with the profile is saved and listed", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path("/profile"));
      await button(page, "Edit profile").click();
      const dialog = page.getByRole("dialog");
      const next = dialog.getByRole("button", { name: "Next" });
      // Contact, details, language and picture come before the org's own tracker.
      for (let step = 0; step < 4; step++) await next.click();

      await dialog.getByRole("textbox", { name: "This week is about" }).fill("Walking to work");
      await dialog.getByRole("button", { name: "Add" }).click();
      await button(page, "Walk after lunch").click();
      await dialog.getByRole("slider", { name: "Times" }).press("End");
      await dialog.getByRole("switch", { name: "Goals reached" }).check();
      await next.click();
      await expect(dialog).toBeHidden();

      await page.reload();
      await expect(page.getByText("Walking to work")).toBeVisible();
    });
  });
}
