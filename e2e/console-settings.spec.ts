import type { Page } from "@playwright/test";
import { build, choose, field, openConsole, openRecord, save, startAdmin, startBeside } from "./console";
import { button, openPeople } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const tabs = (page: Page) => page.getByRole("banner").getByRole("tab");

test("an admin builds a menu for two groups, and each finds its own entries", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(admin, sandboxPort, "navigations");
  await build(admin, "Short menu", async () => {
    await choose(admin, "Location", "web");
    await field(admin, "Priority").fill("-5");
  });
  const entries = [
    { title: "My days", target: "Calendar", condition: "user group includes [members]" },
    { title: "To do", target: "Inbox", condition: "user group includes [coaches]" },
    { title: "Everybody", target: "Roster", condition: "" },
  ];
  for (const { title, target, condition } of entries) {
    await button(admin, "+ Add row").first().click();
    await field(admin, "Title").fill(title);
    await choose(admin, "Target", target);
    await field(admin, "Display condition").fill(condition);
  }
  await admin.getByRole("button", { name: /^My days/ }).click();
  await field(admin, "Query").fill("current user, all swimlanes");
  await expect(field(admin, "Options")).toContainText("all swimlanes");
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
  await expect(tabs(member)).toContainText(["My days", "Everybody"]);
  await expect(member.getByRole("heading", { level: 1, name: "People" })).toBeAttached();
  await tabs(member).first().click();
  await expect(member).toHaveURL(/\/calendar\//);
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
