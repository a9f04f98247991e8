import type { Page } from "@playwright/test";
import { build, choose, field, openConsole, openRecord, save, startAdmin, startBeside } from "./console";
import { button, openPeople, signIn } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const tabs = (page: Page) => page.getByRole("banner").getByRole("tab");

test("an admin adds entries for two groups to a new menu, and each finds its own beside the usual tabs", async ({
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
    { title: "Everybody", target: "Roster", condition: "" },
    { title: "To do", target: "Inbox", condition: "user group includes [coaches]" },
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
  await choose(admin, "Start page", "Fifth tab");

  await tell(sandboxPort, { match: "updateLayout", status: 500 });
  await admin.keyboard.press("Control+s");
  await expect(admin.getByText("There was a problem saving")).toBeVisible();
  await save(admin);
  await admin.getByRole("tab", { name: "Security" }).click();
  for (const group of ["Coaches", "Members"]) {
    await admin.getByRole("switch", { name: group, exact: true }).check();
  }

  const member = await startBeside(browser, sandboxPort);
  await expect(tabs(member)).toContainText(["Stream", "Calendar", "Chat", "My days", "Everybody"]);
  await expect(member.getByRole("heading", { level: 1, name: "People" })).toBeAttached();
  await tabs(member).filter({ hasText: "My days" }).click();
  await expect(member).toHaveURL(/\/calendar\//);
  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await expect(tabs(coach)).toContainText(["Chat", "Everybody", "To do"]);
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
  await admin.getByRole("menuitem", { name: "Members", exact: true }).click();
  await field(admin, "Title format").fill(":first, a member");
  await save(admin);

  const member = await startBeside(browser, sandboxPort);
  await openPeople(member);
  await expect(member.getByText(", a member").first()).toBeVisible();
});

/** One of each kind: those of a kind have the same forms. */
const documents = [
  ["navigations", "Web menu"],
  ["navigations", "Web shortcuts"],
  ["rules", "Look after low moods"],
  ["trackers", "Weekly goals"],
  ["programKind", "Every day"],
] as const;

for (const [orgName, email] of [
  ["Willow Health Coaching", "admin@demo.test"],
  ["Harbour Leadership Academy", "amelie.laurent@example.org"],
] as const) {
  test(`looking through the documents of ${orgName} changes none of them`, async ({ page, sandbox }) => {
    test.slow();
    await page.goto("/");
    await signIn(page, sandbox.port, email);
    const org = sandbox.platform.orgs.find(({ name }) => name === orgName)!;
    await page.goto(`/${org.id}/admin/org`);
    await page.getByRole("tab", { name: "Builder", exact: true }).click();
    await lookThrough(page);
    for (const [target, name] of documents) {
      await openConsole(page, target);
      await openRecord(page, name, "Builder");
      await lookThrough(page);
    }
  });
}

async function lookThrough(page: Page): Promise<void> {
  const entries = page.locator("[data-entry]");
  await expect(entries.first()).toBeVisible();
  for (const entry of await entries.all()) {
    await entry.click();
    await expect(entry).toHaveAttribute("aria-current", "true");
  }
  await expect(button(page, "Save")).toBeHidden();
}
