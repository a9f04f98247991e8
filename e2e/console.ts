import type { Browser, Page } from "@playwright/test";
import { button, signIn } from "./people";
import { expect } from "./platform";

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
  const page = await (await browser.newContext()).newPage();
  await page.goto(`http://localhost:8080${home}`);
  await signIn(page, port, email);
  return page;
}

/** Selects an entry of a page's list and opens one of its tabs. */
export async function openRecord(page: Page, name: string, tab = "Edit"): Promise<void> {
  await page.getByRole("button", { name, exact: true }).click();
  await expect(page.getByRole("heading", { level: 2, name, exact: true })).toBeVisible();
  const record = page.getByRole("region", { name, exact: true });
  await record.getByRole("tab", { name: tab, exact: true }).click();
}

export const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });

export async function choose(page: Page, label: string, choice: string): Promise<void> {
  await page.getByRole("combobox", { name: label, exact: true }).click();
  await page.getByRole("option", { name: choice, exact: true }).click();
}

export async function save(page: Page): Promise<void> {
  await page.keyboard.press("Control+s");
  await expect(button(page, "Save")).toBeHidden();
}

/** Adds a record to a page's list, and opens the builder of its document. */
export async function build(page: Page, name: string, fill?: () => Promise<void>): Promise<void> {
  await button(page, "Add an entry").click();
  await field(page, "Name").fill(name);
  await fill?.();
  await save(page);
  await page.getByRole("tab", { name: "Builder", exact: true }).click();
}
