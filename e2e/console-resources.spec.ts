import { openRecord, startAdmin, startBeside } from "./console";
import { button, followMenu } from "./people";
import { expect, test } from "./platform";

test("a member books inside the hours that an admin has drawn", async ({ page, browser, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "resources");
  await openRecord(page, "A talk with a coach", "Availability");
  const hours = page.getByRole("article").filter({ hasText: "Coaching hours" });
  await hours.getByRole("button", { name: "Coaching hours" }).click();
  await hours.getByRole("button", { name: "Edit" }).click();
  // From Monday to Sunday, by keyboard. What isn't saved yet outlives a reload.
  await button(page, "First day").press("ArrowLeft");
  await page.reload();
  await hours.getByRole("button", { name: "Coaching hours" }).click();
  await hours.getByRole("button", { name: "Edit" }).click();
  await page.getByRole("region", { name: "Coaching hours" }).getByRole("button", { name: "Save" }).click();
  await expect(hours.getByRole("button", { name: "Coaching hours" })).toBeFocused();

  const member = await startBeside(browser, sandboxPort);
  await followMenu(member, "Book a call");
  await button(member, "Next").click();
  await member
    .getByRole("button", { name: /^Sunday/ })
    .nth(1)
    .click();
  await button(member, "10:00am").click();
  await button(member, "Confirm 10:00am").click();
  await expect(member.getByText("Date confirmed")).toBeVisible();
});
