import type { Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, signIn } from "./people";
import { expect, tell, test } from "./platform";

function countStored(sandbox: Sandbox, what: string): number {
  const dispatches = sandbox.platform.orgs.flatMap((org) => org.dispatches.between(undefined, undefined));
  return dispatches.filter(({ data }) => data?.includes(what)).length;
}

async function writeMeal(page: Page, what: string) {
  await page.goto("/test");
  await page.locator("#tracker").click();
  await page.getByRole("option", { name: "Meal" }).click();
  const form = page.locator("section").filter({ has: button(page, "Save entry") });
  await form.getByRole("textbox", { name: "What was on the plate?" }).fill(what);
  await button(page, "Save entry").click();
}

/** The sign-out page names what waits. */
const allSent = (page: Page) =>
  expect(async () => {
    await page.goto("/logout");
    await expect(page.getByRole("heading", { name: "Logout" })).toBeVisible();
    // It is read from the device first.
    await page.waitForTimeout(500);
    await expect(page.getByRole("alert")).toBeHidden({ timeout: 1 });
  }).toPass();

test("an entry written without a line outlives its window, and is stored once though the answer gets lost", async ({
  context,
  page,
  sandbox,
  sandboxPort,
}) => {
  const stored = () => countStored(sandbox, "Pea soup");
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await context.route(/user\/graphql/, (route) =>
    route.request().postData()?.includes("createUserDispatch") ? route.abort() : route.fallback(),
  );
  await writeMeal(page, "Pea soup");
  await expect(page.getByText("It is sent again")).toBeVisible();
  await page.goto("/logout");
  await expect(page.getByRole("alert")).toContainText("Some of what you wrote is not sent yet");
  await page.close();
  expect(stored()).toBe(0);

  await context.unrouteAll();
  await tell(sandboxPort, { match: "createUserDispatch", lose: true });
  const next = await context.newPage();
  const asked = next.waitForRequest((request) => request.postData()?.includes("given batch") ?? false);
  await next.goto("/logout");
  await asked;
  await expect.poll(stored).toBe(1);
  await allSent(next);
  expect(stored()).toBe(1);
});

test("an entry is stored once, though its window is reloaded while the server is busy with it", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await tell(sandboxPort, { match: "createUserDispatch", delay: 4000 });
  const sent = page.waitForRequest((request) => request.postData()?.includes("createUserDispatch") ?? false);
  await writeMeal(page, "Lentils");
  await sent;
  const asked = page.waitForResponse(
    (response) => response.request().postData()?.includes("given batch") ?? false,
  );
  await page.reload();
  await asked;
  await expect.poll(() => countStored(sandbox, "Lentils")).toBe(1);
  await allSent(page);
  expect(countStored(sandbox, "Lentils")).toBe(1);
});
