import type { Page, Request } from "@playwright/test";
import { field, openConsole, openRecord, save, shown, startAdmin, startBeside } from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

const inList = (page: Page, name: string) =>
  page.getByRole("region", { name: "Groups" }).getByRole("button", { name, exact: true });

test("a record is stored once, also when the answer fails or gets lost", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "groups");
  await openRecord(page, "Staff");

  await tell(sandboxPort, { match: "updateGroup", status: 500 });
  await field(page, "Name").fill("Office");
  await button(page, "Save").click();
  await expect(page.getByText("There was a problem saving")).toBeVisible();
  await page.reload();
  await expect(field(page, "Name")).toHaveValue("Office");

  await tell(sandboxPort, { match: "updateGroup", lose: true });
  await button(page, "Save").click();
  await expect(button(page, "Save")).toBeHidden();
  await expect(inList(page, "Office")).toBeVisible();

  await tell(sandboxPort, { match: "createGroup", lose: true });
  await button(page, "Add an entry").click();
  await expect(page.getByText("No answer came.")).toBeVisible();
  await expect(inList(page, "New group")).toHaveCount(1);
  // A colleague could have made it.
  await expect(field(page, "Name")).toHaveValue("Office");
  await button(page, "Add an entry").click();
  await expect(field(page, "Name")).toHaveValue("New group");
  await expect(field(page, "Name")).toBeFocused();
});

test("two admins change one menu, and neither undoes the other", async ({ page, browser, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "navigations");
  const other = await startBeside(browser, sandboxPort, "admin@demo.test");
  await openConsole(other, "navigations");
  const entries = (admin: Page) => admin.getByRole("region", { name: "Secondary", exact: true });
  const entry = (admin: Page, title: string) =>
    entries(admin).getByRole("button", { name: new RegExp(`^${title}\\b`) });
  const rename = async (admin: Page, name: string, title: string) => {
    await entry(admin, name).click();
    await field(admin, "Title").fill(title);
  };
  const add = async (admin: Page, title: string) => {
    await entries(admin).getByRole("button", { name: "+ Add row" }).click();
    await field(admin, "Title").fill(title);
  };
  for (const admin of [page, other]) {
    await openRecord(admin, "Web menu");
    await field(admin, "Handle").fill(admin === page ? "menu" : "our-menu");
    await admin.getByRole("tab", { name: "Builder", exact: true }).click();
  }

  await add(other, "News");
  await rename(other, "Charts", "Figures");
  await rename(other, "Inbox", "Tasks");
  await save(other);

  await add(page, "Events");
  await rename(page, "Charts", "Curves");
  await button(page, "Save").click();
  const question = page.getByRole("dialog", { name: "Somebody else has changed this, too" });
  await question.getByRole("group", { name: "secondary › Charts › title" }).getByLabel("Figures").check();
  await expect(question.getByRole("group", { name: "Handle" }).getByLabel("menu").first()).toBeChecked();
  await question.getByRole("button", { name: "Save" }).click();
  await expect(question).toBeHidden();

  await other.reload();
  for (const admin of [page, other]) {
    for (const title of ["Events", "News", "Figures", "Tasks"]) {
      await expect(entry(admin, title)).toHaveCount(1);
    }
    await admin.getByRole("tab", { name: "Edit", exact: true }).click();
    await expect(field(admin, "Handle")).toHaveValue("menu");
  }
});

test("a save stands that somebody on a slow line writes over, also when its page is loaded anew", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "groups");
  const other = await startBeside(browser, sandboxPort, "admin@demo.test");
  await openConsole(other, "groups");
  for (const admin of [page, other]) await openRecord(admin, "Staff");

  const isSave = (request: Request) => request.postData()?.includes("mutation updateGroup") ?? false;
  let arrive = () => {};
  const delay = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await other.route("**/admin/graphql", async (route) => {
    if (isSave(route.request())) await delay;
    await route.fallback();
  });
  const sent = other.waitForRequest(isSave);
  await field(other, "Description").fill("Who works here");
  await button(other, "Save").click();
  await sent;
  await field(page, "Name").fill("Office");
  await save(page);
  arrive();
  await expect(button(other, "Save")).toBeHidden();
  await page.reload();

  await expect(field(page, "Name")).toHaveValue("Office");
  await expect(field(page, "Description")).toHaveValue("Who works here");
  const stored = sandbox.platform.orgs.flatMap(({ records }) => records.groups);
  expect(stored).toContainEqual(expect.objectContaining({ name: "Office", description: "Who works here" }));
});

test("what was typed is saved right after a reload, and another window shows it", async ({
  page,
  context,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "groups");
  await openRecord(page, "Staff");
  const other = await context.newPage();
  await other.goto(page.url());
  await openRecord(other, "Staff", "View");

  await field(page, "Name").fill("Office");
  await page.reload();
  await expect(page.getByText("Not saved yet")).toBeVisible();
  await page.keyboard.press("Control+s");
  await expect(shown(other, "Name")).toHaveText("Office");
  await expect(inList(other, "Office")).toBeVisible();
});

test("on a narrow window the list makes room for the record, and the menu for the page", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "home");
  await page.setViewportSize({ width: 390, height: 844 });
  await button(page, "Menu of the console").click();
  const menu = page.getByRole("navigation").getByRole("link", { name: "Groups" });
  await menu.click();
  await expect(menu).toBeHidden();
  await openRecord(page, "Staff");
  await expect(inList(page, "Staff")).toBeHidden();
  await button(page, "Back").click();
  await expect(inList(page, "Staff")).toBeFocused();
});

test("by keyboard, an entry of the menu leads to its page, and Escape back to the entry", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "home");
  for (const [name, heading] of [
    ["Groups", "Groups"],
    ["This Org", "Willow Health Coaching"],
  ]) {
    const entry = page.getByRole("navigation").getByRole("link", { name, exact: true });
    await entry.press("Enter");
    await expect(page.getByRole("heading", { name: heading, exact: true })).toBeFocused();
    await page.keyboard.press("Escape");
    await expect(entry).toBeFocused();
  }

  // Whoever has looked at a record goes back, too, and changes their mind.
  const entry = page.getByRole("navigation").getByRole("link", { name: "Groups", exact: true });
  await entry.press("Enter");
  await inList(page, "Staff").press("Enter");
  await page.getByRole("tab", { name: "View" }).press("Escape");
  await expect(entry).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("heading", { name: "Groups", exact: true })).toBeFocused();
});

test("unsaved work is asked about before something else takes its place", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "home");
  await page.getByRole("navigation").getByRole("link", { name: "Groups" }).click();
  await openRecord(page, "Staff");
  await field(page, "Name").fill("Office");

  const question = page.getByRole("dialog");
  for (const leave of [
    () => inList(page, "Coaches").click(),
    () => page.getByRole("link", { name: "Scripts" }).click(),
    () => page.getByRole("banner").getByRole("tab", { name: "People" }).click(),
    () => page.goBack(),
  ]) {
    await leave();
    await question.getByRole("button", { name: "Keep editing" }).click();
    await expect(question).toBeHidden();
    await expect(field(page, "Name")).toHaveValue("Office");
  }
  await page.getByRole("link", { name: "Scripts" }).click();
  await question.getByRole("button", { name: "Save" }).click();
  await expect(page.getByRole("heading", { name: "Scripts" })).toBeVisible();
  await page.goBack();
  await expect(inList(page, "Office")).toBeVisible();
});

test("a group is found, renamed and deleted by keyboard", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "home");
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  await page
    .getByRole("main")
    .getByRole("link", { name: /^Groups ./ })
    .press("Enter");
  await expect(page.getByRole("heading", { level: 1, name: "Groups" })).toBeFocused();
  await expect(inList(page, "Founding members")).toBeVisible();
  await page.getByRole("textbox", { name: "Search" }).focus();
  await page.keyboard.type("found mem");
  await press("ArrowDown", "Enter");
  await expect(page.getByRole("heading", { level: 2, name: "Founding members" })).toBeVisible();
  await press("Tab", "ArrowRight", "Enter");
  await expect(field(page, "Name")).toBeVisible();
  await press("Tab");
  await expect(field(page, "Name")).toBeFocused();
  await press("End");
  await page.keyboard.type(" of 2024");
  await press("Control+s");
  await expect(page.getByRole("status").filter({ hasText: /^Saved$/ })).toBeVisible();
  await expect(inList(page, "Founding members of 2024")).toBeVisible();
  await press("Shift+Tab", "End", "Enter", "Tab");

  await tell(sandboxPort, { match: "deleteGroup", status: 500 });
  await press("Enter");
  await expect(button(page, "Cancel")).toBeFocused();
  await press("Shift+Tab", "Enter");
  await expect(page.getByRole("alert")).toContainText("could not be deleted");
  await expect(inList(page, "Founding members of 2024")).toBeVisible();

  await press("Enter", "Shift+Tab", "Enter");
  await expect(inList(page, "Founding members of 2024")).toBeHidden();
  await expect(page.getByText("Choose object from left to display")).toBeVisible();
});
