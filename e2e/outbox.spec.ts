import type { Page } from "@playwright/test";
import { button, signIn } from "./people";
import { expect, test } from "./platform";

async function writeMeal(page: Page, what: string) {
  await page.goto("/test");
  await page.locator("#tracker").click();
  await page.getByRole("option", { name: "Meal" }).click();
  const form = page.locator("section").filter({ has: button(page, "Save entry") });
  await form.getByRole("textbox", { name: "What was on the plate?" }).fill(what);
  await button(page, "Save entry").click();
}

test("an entry written without a line outlives its window, and is stored once though the answer gets lost", async ({
  context,
  page,
  sandbox,
  sandboxPort,
}) => {
  const stored = () => {
    const dispatches = sandbox.platform.orgs.flatMap((org) => org.dispatches.between(undefined, undefined));
    return dispatches.filter(({ data }) => data?.includes("Pea soup")).length;
  };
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
  await fetch(`http://127.0.0.1:${sandboxPort}/sandbox/faults`, {
    method: "POST",
    body: JSON.stringify({ match: "createUserDispatch", lose: true }),
  });
  const next = await context.newPage();
  const asked = next.waitForRequest((request) => request.postData()?.includes("given batch") ?? false);
  await next.goto("/logout");
  await asked;
  await expect.poll(stored).toBe(1);
  await expect(async () => {
    await next.reload();
    await expect(next.getByRole("heading", { name: "Logout" })).toBeVisible();
    await expect(next.getByRole("alert")).toBeHidden({ timeout: 500 });
  }).toPass();
  expect(stored()).toBe(1);
});
