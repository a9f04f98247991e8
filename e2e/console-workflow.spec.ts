import type { Page } from "@playwright/test";
import { choose, field, openConsole, openRecord, save, startAdmin, startBeside } from "./console";
import { button, followMenu } from "./people";
import { expect, tell, test, waitForLists } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });
// Up to three people sign in, one after the other.
test.slow();

const openTab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true }).click();

test("a planned check-in reaches a member, and the answer the coach's inbox", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "clusters");
  await button(page, "Add an entry").click();
  await field(page, "Name").fill("Weekly check-in");
  await page.getByRole("switch", { name: "Status" }).check();
  await openTab(page, "Schedule");
  const dialog = page.getByRole("dialog");
  await page.getByRole("button", { name: /^Date range/ }).click();
  await dialog.getByRole("button", { name: "Save" }).click();
  await page.getByRole("button", { name: /^Create entries for/ }).click();
  await dialog.getByRole("radio", { name: "Movement" }).check();
  await dialog.getByRole("button", { name: "Save" }).click();
  await openTab(page, "Tracker");
  await button(page, "No tracker set").click();
  await page.getByRole("menuitem", { name: "Mood check-in" }).click();
  // It brings the values that it begins with.
  await expect(page.getByRole("slider", { name: "How do you feel?" })).toBeVisible();
  await save(page);
  await openTab(page, "Schedule");
  await button(page, "Add schedule").click();
  await dialog.getByRole("textbox", { name: "Name" }).fill("How was your week?");
  // Nothing else fills the calendar there.
  const threeDaysOn = new Date(Date.now() + 3 * 86_400_000);
  await button(page, threeDaysOn.toLocaleDateString("en", { weekday: "short" })).click();
  await dialog.getByRole("button", { name: "Save" }).click();
  await expect(page.getByRole("button", { name: /^How was your week/ })).toBeVisible();

  await openConsole(page, "rules");
  await button(page, "Add an entry").click();
  // The server doesn't tell which one is new.
  await openRecord(page, "New rule");
  await field(page, "Name").fill("Read the check-ins");
  await choose(page, "Trigger", "tracker");
  await choose(page, "Match", "Mood check-in");
  await save(page);
  await openTab(page, "Triggers");
  await button(page, "Add").click();
  await field(page, "Name").fill("Sum it up, too");
  await choose(page, "Trigger action", "Script");
  await choose(page, "Trigger id", "Weekly summary");
  await dialog.getByRole("switch", { name: "Status" }).check();
  await dialog.getByRole("button", { name: "Add" }).click();
  await page
    .getByRole("row", { name: /active Script Weekly summary/ })
    .getByRole("link", { name: "Sum it up, too" })
    .click();
  await page.getByRole("switch", { name: "Status" }).uncheck();
  await save(page);

  const member = await startBeside(browser, sandboxPort);
  await member.getByRole("banner").getByRole("tab", { name: "Calendar" }).click();
  await member.getByText("How was your week?").first().click();
  await button(member, "Start response").click();
  await field(member, "Anything on your mind?").fill("A good one");
  await button(member, "Submit").click();
  await expect(button(member, "Start response")).toBeHidden();

  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await followMenu(coach, "Inbox");
  await coach.getByText("Mia: Read the check-ins").click();
  await expect(coach.getByText("A good one")).toBeVisible();
});

test("an admin chooses whom a schedule is for and what its dispatches start with", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "clusters");
  await openRecord(page, "Moving together", "Schedule");
  await button(page, "Create entries for Movement").click();
  const destination = page.getByRole("dialog", { name: "Create entries for" });
  await destination.getByRole("tab", { name: "User" }).click();
  await expect(destination.getByRole("button", { name: "Save" })).toBeDisabled();
  await expect(destination.getByRole("textbox")).toBeFocused();
  await page.keyboard.type("Yuki");
  await destination.getByRole("button", { name: "Yuki Tanaka", exact: true }).click();
  await destination.getByRole("button", { name: "Save" }).click();
  await openTab(page, "Tracker");
  await field(page, "Minutes").fill("25");
  await save(page);

  await page.reload();
  await expect(field(page, "Minutes")).toHaveValue("25");
  await openTab(page, "Schedule");
  await expect(button(page, "Create entries for Yuki Tanaka")).toBeVisible();

  // An entry is stored by itself, also while the schedule can't be.
  await button(page, "Add schedule").click();
  const entry = page.getByRole("dialog", { name: "Add schedule" });
  await entry.getByRole("textbox", { name: "Name" }).fill("Stretch");
  await entry.getByRole("button", { name: "Fri" }).click();
  await tell(sandboxPort, { match: "updateDispatchCluster", status: 500 });
  await entry.getByRole("button", { name: "Save" }).click();
  await expect(page.getByText("There was a problem saving")).toBeVisible();
  await openTab(page, "Tracker");
  await openTab(page, "Schedule");
  await expect(page.getByRole("button", { name: /^Stretch Fri/ })).toBeVisible();
});

test("a droplet's rows are written by admins, and by the coaches who may use it", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "droplets");
  await openRecord(page, "Kitchen swaps", "View");
  const id = await page.getByRole("row", { name: /^Id/ }).getByRole("cell").innerText();
  await openTab(page, "Droplets");
  await button(page, "Add New Droplets").click();
  await page.keyboard.type("Butter");
  await field(page, "Rule").press("Shift+M");
  await field(page, "Rule").pressSequentially("ornings");
  await tell(sandboxPort, { match: "addDataDropletEntry", status: 500 });
  await page.keyboard.press("Enter");
  await expect(page.getByRole("alert")).toContainText("There was a problem saving");

  // The next row is open already, also for whoever asks for it; the first one waits, also over a reload.
  await button(page, "Add New Droplets").click();
  await page.keyboard.type("Sugar");
  await page.reload();
  await expect(field(page, "Title")).toHaveCount(2);
  await button(page, "Save").last().click();
  await expect(field(page, "Title")).toHaveCount(1);
  await field(page, "Rule").press("Shift");
  await expect(field(page, "Title")).toHaveCount(0);

  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  const [, org] = new URL(page.url()).pathname.split("/");
  await coach.goto(`/${org}/droplets/${id}`);
  const butter = coach.getByRole("row", { name: /^Butter Mornings/ });
  await expect(coach.getByRole("row", { name: /^Sugar/ })).toBeVisible();
  await butter.getByRole("button", { name: "Edit" }).click();
  await field(coach, "Title").fill("Olive oil");
  await field(coach, "Title").press("Enter");
  await expect(field(coach, "Title")).toBeHidden();
  await waitForLists();
  await page.reload();
  await expect(page.getByRole("row", { name: /^Olive oil/ })).toBeVisible();

  const member = await startBeside(browser, sandboxPort);
  await member.goto(`/${org}/droplets/${id}`);
  await expect(member.getByRole("alert")).toContainText("it isn't open to you");
});
