import { button, clients, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

for (const { client, home, size } of clients) {
  test.describe(`schedules on the ${client}`, () => {
    test.use({ viewport: size });

    test("a member plans a week, changes it and drops it again", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My schedules");
      await button(page, "Add new").click();
      await page.getByRole("button", { name: "New schedule (Please add dates)" }).click();

      await page.getByRole("textbox", { name: "Schedule name" }).fill("Before breakfast");
      await page.getByRole("button", { name: "Date range Click to set" }).click();
      await page.getByRole("dialog", { name: "Date range" }).getByRole("button", { name: "Save" }).click();
      await expect(page.getByRole("button", { name: "Date range" })).toContainText("7 days");

      await button(page, "Add schedule").click();
      const entry = page.getByRole("dialog", { name: "Add schedule" });
      await entry.getByRole("textbox", { name: "Name" }).fill("Stretch");
      await entry.getByRole("button", { name: "Mon" }).click();
      await entry.getByRole("button", { name: "Fri" }).click();
      await expect(entry.getByText("1.00 hrs")).toBeVisible();
      await entry.getByRole("button", { name: "Save" }).click();
      const stretch = page.getByRole("button", { name: "Stretch Mon, Fri 8:00-9:00 am" });
      await expect(stretch).toBeVisible();

      // What was entered above the entries is stored with them.
      await button(page, "Close").click();
      await page.getByRole("button", { name: /^Before breakfast .* ~ / }).click();
      await stretch.waitFor();
      await button(page, "Delete Stretch").click();
      await page.getByRole("listitem").getByRole("button", { name: "Delete", exact: true }).click();
      await expect(stretch).toBeHidden();

      // Nor is it lost by going back or loading again before it is saved.
      const name = page.getByRole("textbox", { name: "Schedule name" });
      await name.fill("Never mind");
      await page.goBack();
      await page.getByRole("button", { name: /^Before breakfast/ }).click();
      await expect(name).toHaveValue("Never mind");
      await page.reload();
      await expect(name).toHaveValue("Never mind");
      await button(page, "Close").click();
      await button(page, "Keep editing").click();
      await button(page, "Delete").click();
      await button(page, "Yes, really delete").click();
      await expect(page.getByRole("button", { name: /^My week/ })).toBeVisible();
      await expect(page.getByRole("button", { name: /^Before breakfast/ })).toBeHidden();
    });
  });
}
