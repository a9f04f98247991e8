import type { Page } from "@playwright/test";
import {
  addWidget,
  build,
  choose,
  create,
  editCell,
  field,
  giveTo,
  openPage,
  openRecord,
  rename,
  row,
  save,
  shown,
  startAdmin,
  startBeside,
  startToday,
  strangerTo,
} from "./console";
import { button, cardOfToday } from "./people";
import { expect, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 20_000 });

const [org, group, greeting] = ["Lakeside Swimmers", "Swimmers", "Good to see you at the lake."];

/** Makes an organisation below the open one, and goes into its console. */
async function createOrg(page: Page): Promise<void> {
  await button(page, "Create new").click();
  await field(page, "Name").fill(org);
  await button(page, "Create").click();
  await page.getByRole("link", { name: `Open ${org}` }).click();
  await expect(page.getByRole("banner").getByText(org)).toBeVisible();
  await page.goto(`/${new URL(page.url()).pathname.split("/")[1]}/admin/home`);
}

async function buildTracker(page: Page): Promise<void> {
  await openPage(page, "Trackers");
  await build(page, "Swim", async () => {
    await field(page, "Handle").fill("swim");
    await field(page, "Body metric").fill("{values.lanes} lanes");
  });
  await button(page, "+ Add property").click();
  await field(page, "Title").fill("Lanes");
  await choose(page, "Capture as", "Number");
  await rename(page, "lanes");
  await save(page);
  await giveTo(page, group);
}

async function buildPage(page: Page): Promise<void> {
  await create(page, "Layout", "Welcome", group);
  await page.getByRole("tab", { name: "Canvas" }).click();
  await button(page, "row").click();
  await addWidget(page, "Rich text", row(page, 1));
  await editCell(page, "Text", async (cell) => {
    await cell.getByRole("tab", { name: "Editor" }).click();
    await cell.locator(".ql-editor").fill(greeting);
  });
  await save(page);
}

/** The phone's tabs, and what its round button offers. */
async function buildMenus(page: Page): Promise<void> {
  await openPage(page, "Navigation");
  await build(page, "Phone menu", () => choose(page, "Location", "mobile"));
  const addEntry = async (title: string, target: string) => {
    await button(page, "+ Add row").first().click();
    await field(page, "Title").fill(title);
    await choose(page, "Target", target);
  };
  await addEntry("Diary", "Stream");
  await field(page, "Query").fill("current user, all trackers");
  await addEntry("Welcome", "Page");
  await choose(page, "Page id", "Welcome");
  await addEntry("My days", "Program days");
  await choose(page, "Program kind for the days without a program", "First strokes");
  await save(page);
  await giveTo(page, group);

  await openPage(page, "Navigation");
  await build(page, "Phone shortcuts", async () => {
    await choose(page, "Location", "mobile");
    await choose(page, "Type", "shortcut");
  });
  await button(page, "+ Add row").first().click();
  await field(page, "Title").fill("I swam");
  await choose(page, "Tracker id or handle", "Swim");
  await save(page);
  await giveTo(page, group);
}

async function buildProgram(page: Page): Promise<void> {
  await openPage(page, "Designer");
  await build(page, "First strokes", () => field(page, "Duration").fill("7"));
  const section = (name: string) => page.locator(".builder-side").getByRole("region", { name, exact: true });
  await section("Tracking variants").getByRole("button", { name: "+ Add row" }).click();
  await choose(page, "Opens", "An entry of the tracker");
  await field(page, "Variant handle").fill("swim");
  await choose(page, "Entry tracker", "Swim");
  await section("Days").getByRole("button", { name: "+ Add row" }).click();
  await button(page, "+ Add new single task").click();
  await choose(page, "Variant", "swim");
  const tasks = page.getByRole("group", { name: "Single tasks" });
  await tasks.getByRole("textbox", { name: "Title", exact: true }).fill("Swim one lane");
  await save(page);
  await giveTo(page, group);

  await openPage(page, "Programs");
  await button(page, "Add an entry").click();
  await field(page, "Name").fill("Strokes in winter");
  await choose(page, "Program kind", "First strokes");
  await startToday(page);
  await save(page);
}

/** Fills in the tracker in the editor that has opened. */
async function record(page: Page, lanes: string): Promise<void> {
  const editor = page.getByRole("dialog", { name: "Write" });
  await editor.getByRole("textbox", { name: "Lanes" }).fill(lanes);
  await editor.getByRole("button", { name: "Submit" }).click();
  await expect(editor).toBeHidden();
}

test("an admin builds an organisation from nothing, and somebody new uses all of it on the phone", async ({
  page: admin,
  browser,
  sandbox,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(admin, sandboxPort, "orgs");
  await createOrg(admin);
  await create(admin, "Groups", group);
  await buildTracker(admin);
  await buildPage(admin);
  await buildProgram(admin);
  await buildMenus(admin);
  await create(admin, "Invite codes", "Come and swim", group);
  await admin.getByRole("tab", { name: "View" }).click();
  const code = await shown(admin, "Code").innerText();

  const { name, email } = strangerTo(sandbox, org);
  const swimmer = await startBeside(browser, sandboxPort, email, "/phone/");
  await swimmer.goto("/phone/#/join");
  await field(swimmer, "Enter code").fill(code);
  await button(swimmer, "Send").click();
  await button(swimmer, "Join").click();
  await button(swimmer, "Finish").click();

  await openPage(admin, "Programs");
  await openRecord(admin, "Strokes in winter", "User list");
  await admin.getByRole("tabpanel").getByRole("textbox", { name: "Search" }).first().fill(name);
  await button(admin, name).click();
  await button(admin, "Add").click();

  await expect(admin.getByText("Count 1")).toBeVisible();

  await swimmer.getByRole("tab", { name: "Welcome" }).click();
  await expect(swimmer.getByText(greeting)).toBeVisible();

  await swimmer.getByRole("tab", { name: "My days" }).click();
  await cardOfToday(swimmer).click();
  const day = swimmer.getByRole("dialog").filter({ hasText: "Day 1" });
  await expect(day.getByRole("img", { name: "To do" })).toBeVisible();
  await day.getByRole("button", { name: "Swim one lane" }).click();
  await record(swimmer, "2");
  await expect(day.getByRole("img", { name: "Done" })).toBeVisible();
  await day.getByRole("button", { name: "Close" }).click();

  await swimmer.getByRole("tab", { name: "Diary" }).click();
  await expect(swimmer.getByText("2 lanes")).toBeVisible();
  await button(swimmer, "New").click();
  await swimmer.getByRole("menuitem", { name: "I swam" }).click();
  await record(swimmer, "24");
  await expect(swimmer.getByText("24 lanes")).toBeVisible();
});
