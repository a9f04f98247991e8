import type { Page } from "@playwright/test";
import { openConsole, openRecord, startAdmin, startBeside } from "./console";
import { button, followMenu, openPeople } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });
const tabs = (page: Page) => page.getByRole("banner").getByRole("tab");

async function choose(page: Page, label: string, choice: string): Promise<void> {
  await page.getByRole("combobox", { name: label, exact: true }).click();
  await page.getByRole("option", { name: choice, exact: true }).click();
}

async function save(page: Page): Promise<void> {
  await page.keyboard.press("Control+s");
  await expect(button(page, "Save")).toBeHidden();
}

test("an admin builds a menu for two groups, and each finds its own entries", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(admin, sandboxPort, "navigations");
  await button(admin, "Add an entry").click();
  await field(admin, "Name").fill("Short menu");
  await choose(admin, "Location", "web");
  await field(admin, "Priority").fill("-5");
  await save(admin);

  await admin.getByRole("tab", { name: "Builder", exact: true }).click();
  const entries = [
    { title: "Our programs", target: "Programs", condition: "user group includes [members]" },
    { title: "To do", target: "Inbox", condition: "user group includes [coaches]" },
    { title: "Everybody", target: "Roster", condition: "" },
  ];
  for (const { title, target, condition } of entries) {
    await button(admin, "+ Add row").first().click();
    await field(admin, "Title").fill(title);
    await choose(admin, "Target", target);
    await field(admin, "Display condition").fill(condition);
  }
  await button(admin, "Options").click();
  await choose(admin, "Start page", "Third tab");

  await tell(sandboxPort, { match: "updateLayout", status: 500 });
  await admin.keyboard.press("Control+s");
  await expect(admin.getByText("There was a problem saving")).toBeVisible();
  await save(admin);
  await admin.getByRole("tab", { name: "Security" }).click();
  for (const group of ["Coaches", "Members"]) {
    await admin.getByRole("switch", { name: group, exact: true }).check();
  }

  const member = await startBeside(browser, sandboxPort);
  await expect(tabs(member)).toContainText(["Our programs", "Everybody"]);
  await expect(member.getByRole("heading", { level: 1, name: "Everybody" })).toBeAttached();
  await tabs(member).first().click();
  await expect(member).toHaveURL(/\/programs$/);
  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await expect(tabs(coach)).toContainText(["To do", "Everybody"]);
});

test("an admin says what lists tell about the people of a group", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "org");
  await admin.getByRole("tab", { name: "Builder", exact: true }).click();
  const cards = admin.getByRole("region", { name: "User cards" });
  await cards.getByRole("button", { name: "+ Add property" }).click();
  await choose(admin, "For", "Members");
  await field(admin, "Title format").fill(":first, a member");
  await save(admin);

  const member = await startBeside(browser, sandboxPort);
  await openPeople(member);
  await expect(member.getByText(", a member").first()).toBeVisible();
});

test("an admin draws up a workflow with a decision, and a coach works it off", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(admin, sandboxPort, "rules");
  await button(admin, "Add an entry").click();
  await field(admin, "Name").fill("After a bad night");
  await choose(admin, "Trigger", "tracker");
  await choose(admin, "Match", "Sleep");
  await save(admin);

  await admin.getByRole("tab", { name: "Builder", exact: true }).click();
  const steps = ["start", "call", "left"];
  for (const [index, key] of steps.entries()) {
    await button(admin, "+ Add property").click();
    await field(admin, "Step name").fill(["New", "Calling", "Done"][index]!);
    if (index === 0) continue;
    await button(admin, "Rename").click();
    await field(admin, "Property (API name - letters only)").fill(key);
    await admin.keyboard.press("Enter");
  }
  const ways = { start: { "Call them": "call", "Leave it": "left" }, call: { "Has slept": "left" } };
  for (const [key, paths] of Object.entries(ways)) {
    await admin.locator(`[data-entry="${key}"]`).click();
    for (const [label, step] of Object.entries(paths)) {
      await button(admin, "+ Add new path").click();
      const path = admin.getByRole("group", { name: "Step paths" });
      await path.getByRole("textbox", { name: "Label" }).last().fill(label);
      await path.getByRole("combobox", { name: "Step" }).last().click();
      await admin.getByRole("option", { name: step, exact: true }).click();
    }
  }
  await save(admin);
  await button(admin, "Summary").click();
  await expect(admin.locator(".react-flow__edge")).toHaveCount(3);

  const member = await startBeside(browser, sandboxPort);
  await member.goto("/test");
  await member.locator("#tracker").click();
  await member.getByRole("option", { name: "Sleep" }).click();
  await button(member, "Save entry").click();
  await expect(member.getByRole("region", { name: "Saved entry" })).toBeVisible();

  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await followMenu(coach, "Inbox");
  const line = coach.locator(".inbox-line", { hasText: "After a bad night" });
  await line.click();
  const dialog = coach.getByRole("dialog");
  await expect(dialog.getByText("Leave it")).toBeVisible();
  await dialog.getByText("Call them").click();
  await dialog.getByText("Has slept").click();
  await expect(line).toContainText("Done");
});

test("looking through the documents of an org changes none of them", async ({ page, sandboxPort }) => {
  test.slow();
  await startAdmin(page, sandboxPort, "navigations");
  const pages = [
    ["navigations", "Web menu"],
    ["navigations", "Web shortcuts"],
    ["rules", "Look after low moods"],
    ["trackers", "Workout"],
  ] as const;
  for (const [target, name] of pages) {
    await openConsole(page, target);
    await openRecord(page, name, "Builder");
    const entries = page.locator("[data-entry]");
    await expect(entries.first()).toBeVisible();
    for (const entry of await entries.all()) {
      await entry.click();
      await expect(entry).toHaveAttribute("aria-current", "true");
    }
    await expect(button(page, "Save")).toBeHidden();
  }
});
