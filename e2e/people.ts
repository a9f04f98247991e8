import { expect, type Locator, type Page } from "@playwright/test";
import { latestPin } from "./platform";

/** The two clients and where they are served. */
export const clients = [
  {
    client: "phone",
    home: "/phone/",
    size: { width: 390, height: 844 },
    path: (path: string) => `/phone/#${path}`,
    stream: "latest",
  },
  {
    client: "web",
    home: "/",
    size: { width: 1440, height: 900 },
    path: (path: string) => path,
    stream: "stream/all",
  },
];

/** What a card's owner is asked for. */
export const billing = [
  "Billing name",
  "Address",
  "Suite or street number",
  "City",
  "State/Province",
  "Country",
  "Post code",
];

export const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

/** Most tests only begin with the sign-in, which has tests of its own: no press needs its time there. */
const quickly: object = { delay: 0 };

export async function giveEmail(page: Page, email: string, how?: object): Promise<void> {
  await page.getByRole("textbox", { name: "Your email" }).fill(email);
  await page.getByRole("checkbox", { name: "I accept" }).check(how);
  await button(page, "Next").click(how);
}

/** Keeps the wizard that asks new people for their profile from covering the first screen. */
export async function skipWizard(page: Page): Promise<void> {
  await page.evaluate(() => localStorage.setItem("local-wizardComplete", "true"));
}

export async function givePin(page: Page, pin: string, how?: object): Promise<void> {
  await skipWizard(page);
  await page.getByRole("textbox", { name: "Please enter the code" }).fill(pin);
  await button(page, "Next").click(how);
}

export async function expectSignedIn(page: Page): Promise<void> {
  await expect(button(page, "Menu")).toBeVisible();
}

/** Answers the PIN that the platform sends to somebody. */
export async function askForPin(page: Page, port: number, email: string): Promise<string> {
  await giveEmail(page, email, quickly);
  await button(page, "Send code").click(quickly);
  await page.getByRole("heading", { name: "Please enter the code" }).waitFor();
  return latestPin(port, email);
}

/**
 * From the e-mail form to the first signed-in screen, as a member does it. Measurements begin with it as well, where an
 * `expect` would soon give up.
 */
export async function signIn(page: Page, port: number, email: string): Promise<void> {
  await givePin(page, await askForPin(page, port, email), quickly);
  await button(page, "Menu").waitFor();
}

/** From the first signed-in screen to everybody in the org. */
export async function openPeople(page: Page): Promise<void> {
  await page.getByRole("banner").getByRole("tab", { name: "People" }).click();
  await expect(page.getByRole("heading", { level: 1, name: "People" })).toBeAttached();
}

/** Opens the menu and follows one of its entries, by keyboard: the menu takes no clicks while it rolls. */
export async function followMenu(page: Page, name: string): Promise<void> {
  await button(page, "Menu").click();
  await page.getByRole("link", { name, exact: true }).press("Enter");
}

/** Today, among the days of somebody's programs. */
export function cardOfToday(page: Page): Locator {
  const today = new Date().toLocaleDateString("en-US", { month: "short", day: "numeric" });
  return page.locator(".program-card", { hasText: today });
}

/** At a person's pace: a second tap right after the first one counts as the same. */
export async function tap(target: Locator) {
  await target.click();
  await target.page().clock.fastForward(400);
}

/** At another app. A phone throws the page away meanwhile. */
export async function lookElsewhere(page: Page): Promise<void> {
  await page.evaluate(() => {
    Object.defineProperty(document, "hidden", { value: true });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await page.reload();
}

export async function signOut(page: Page): Promise<void> {
  await followMenu(page, "Logout");
  // A post on the screen before can ask for a "Yes", too.
  await expect(page.getByRole("heading", { name: "Logout" })).toBeVisible();
  await button(page, "Yes").click();
}
