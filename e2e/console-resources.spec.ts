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

test("hours are drawn as often as it takes, and saved by Ctrl+S", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "resources");
  await openRecord(page, "A talk with a coach", "Availability");
  const hours = page.getByRole("article").filter({ hasText: "Coaching hours" });
  await hours.getByRole("button", { name: "Coaching hours" }).click();
  await hours.getByRole("button", { name: "Edit" }).click();
  const week = page.locator(".week-grid");
  for (const [y, drawn] of [
    [185, "Mon - Fri, 6:00 - 7:30"],
    [95, "Mon - Fri, 3:00 - 4:30"],
  ] as const) {
    await week.hover({ position: { x: 120, y } });
    const { x: left, y: top } = (await week.boundingBox())!;
    await page.mouse.down();
    await page.mouse.move(left + 440, top + y + 35, { steps: 10 });
    await page.mouse.up();
    await expect(button(page, "First day")).toHaveAccessibleDescription(drawn);
  }
  await page.keyboard.press("Control+s");
  await expect(hours).toContainText("Mon - Fri, 3:00 - 4:30");
});
