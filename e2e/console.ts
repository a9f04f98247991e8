import type { Browser, Locator, Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
import { expect, waitForLists } from "./platform";

const [phone] = clients;

/** Opens a page of the administration console by its address ("groups"), for somebody who is signed in. */
export async function openConsole(page: Page, target: string): Promise<void> {
  const [, org] = new URL(page.url()).pathname.split("/");
  await page.goto(`/${org}/admin/${target}`);
  await expect(page.getByRole("navigation").getByRole("link", { name: "Home" })).toBeVisible();
}

/** Signs an org's admin in and opens a page of the console. */
export async function startAdmin(page: Page, port: number, target: string): Promise<void> {
  await page.goto("/");
  await signIn(page, port, "admin@demo.test");
  await openConsole(page, target);
}

/** Somebody in a browser of their own, who sees what the admin configured. */
export async function startBeside(
  browser: Browser,
  port: number,
  email = "member@demo.test",
  home = "/",
): Promise<Page> {
  await waitForLists();
  const page = await (await browser.newContext()).newPage();
  await page.goto(`http://localhost:8080${home}`);
  await signIn(page, port, email);
  if (home === phone!.home) await page.setViewportSize(phone!.size);
  return page;
}

/** Selects an entry of a page's list and opens one of its tabs. */
export async function openRecord(page: Page, name: string, tab = "Edit"): Promise<void> {
  await page.getByRole("button", { name, exact: true }).click();
  await expect(page.getByRole("heading", { level: 2, name, exact: true })).toBeVisible();
  const record = page.getByRole("region", { name, exact: true });
  await record.getByRole("tab", { name: tab, exact: true }).click();
}

export const field = (area: Page | Locator, name: string) => area.getByRole("textbox", { name, exact: true });

export async function choose(area: Page | Locator, label: string, choice: string): Promise<void> {
  await area.getByRole("combobox", { name: label, exact: true }).click();
  const page = "page" in area ? area.page() : area;
  await page.getByRole("option", { name: choice, exact: true }).click();
}

export async function save(page: Page): Promise<void> {
  await page.keyboard.press("Control+s");
  await expect(button(page, "Save")).toBeHidden();
}

/** Adds a record to a page's list. */
export async function add(page: Page, name: string, fill?: () => Promise<void>): Promise<void> {
  await button(page, "Add an entry").click();
  await expect(field(page, "Name")).toHaveValue(/^New /);
  await field(page, "Name").fill(name);
  await fill?.();
  await save(page);
}

/** Adds a record to a page's list, and opens the builder of its document. */
export async function build(page: Page, name: string, fill?: () => Promise<void>): Promise<void> {
  await add(page, name, fill);
  await page.getByRole("tab", { name: "Builder", exact: true }).click();
}

/** Gives the selected property of a built document another key. */
export async function rename(page: Page, key: string): Promise<void> {
  await button(page, "Rename").click();
  await field(page, "Property (API name - letters only)").fill(key);
  await page.keyboard.press("Enter");
  await expect(button(page, "Rename")).toBeFocused();
}

/** Has the program that is being made begin today. */
export async function startToday(page: Page): Promise<void> {
  await button(page, "Choose a date Start date").click();
  await page.locator('[aria-current="date"]').click();
}

/** Follows an entry of the console's menu. The page before still takes clicks until the new one is there. */
export async function openPage(page: Page, entry: string): Promise<void> {
  const link = page.getByRole("navigation").getByRole("link", { name: entry, exact: true });
  await link.click();
  await expect(link).toHaveAttribute("aria-current", "page");
}

export async function give(page: Page, name: string): Promise<void> {
  const right = page.getByRole("switch", { name, exact: true });
  await right.click();
  await expect(right).toHaveAttribute("aria-disabled", "false");
  await expect(right).toBeChecked();
}

/** Gives the opened record to groups. */
export async function giveTo(page: Page, ...groups: string[]): Promise<void> {
  await page.getByRole("tab", { name: "Security", exact: true }).click();
  for (const group of groups) await give(page, group);
}

/** Makes a record of a page and gives it to groups. */
export async function create(page: Page, entry: string, name: string, ...groups: string[]): Promise<void> {
  await openPage(page, entry);
  await add(page, name);
  if (groups.length > 0) await giveTo(page, ...groups);
}

/** What a record's View tab says under a name. */
export const shown = (page: Page, name: string) => page.getByRole("row", { name }).getByRole("cell");

/** Somebody who belongs to another org alone. */
export function strangerTo({ platform }: Sandbox, orgName: string) {
  const org = platform.orgs.find(({ name }) => name === orgName)!;
  return [...platform.people.values()].find(
    ({ id }) => !org.members.has(id) && platform.orgsOf(id).length > 0,
  )!;
}

/** A row of the canvas. */
export const row = (page: Page, number: number) => page.getByRole("region", { name: `Row ${number}` });

/** Drags a widget or a cell of the canvas into one of its rows. */
export async function dragInto(target: Locator, item: Locator): Promise<void> {
  const page = target.page();
  await item.hover({ position: { x: 20, y: 8 } });
  await page.mouse.down();
  // It is picked up by the first steps, and the areas are measured then.
  await page.mouse.move(700, 500, { steps: 3 });
  await target.hover({ position: { x: 40, y: 20 }, force: true });
  await expect(target.locator(".drop-area")).toHaveClass(/is-over/);
  await page.mouse.up();
}

export const addWidget = (page: Page, name: string, target: Locator) =>
  dragInto(target, page.getByRole("complementary").getByRole("group", { name, exact: true }));

/** Opens a cell or a data source of the canvas, and stores what `fill` enters there. */
export async function editCell(
  page: Page,
  name: string,
  fill: (dialog: Locator) => Promise<void>,
): Promise<void> {
  const dialog = page.getByRole("dialog");
  // A click right after a drop still counts as its end.
  await expect(async () => {
    if (!(await dialog.isVisible())) await button(page, `Edit ${name}`).click();
    await expect(dialog).toBeVisible({ timeout: 1000 });
  }).toPass();
  await fill(dialog);
  await dialog.getByText("Save", { exact: true }).click();
  await expect(dialog).toBeHidden();
}
