import { openConsole, startAdmin } from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test("a tester shows what was asked last, and says what the server finds wrong", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "userService");
  const query = page.getByRole("textbox", { name: "Enter query" });
  await tell(sandboxPort, { match: "all users", delay: 2000 });
  const late = page.waitForResponse(
    (response) => response.request().postData()?.includes("all users") ?? false,
  );
  await query.fill("all users");
  await query.press("Control+Enter");
  await query.fill("all admin");
  await query.press("Control+Enter");
  await expect(page.getByText("1 record", { exact: true })).toBeVisible();
  await (await late).finished();
  await expect(page.getByText("1 record", { exact: true })).toBeVisible();

  await query.fill("following as current");
  await query.press("Control+Enter");
  const people = page.locator(".user-row");
  // What was found before stays until the answer comes.
  await expect(page.getByText("1 record", { exact: true })).toHaveCount(0);
  await expect(people.first()).toBeVisible();
  const count = await people.count();
  await people.first().getByRole("button").click();
  await button(page, "Follow").click();
  await expect(people).toHaveCount(count - 1);

  await query.fill("all bananas");
  await query.press("Control+Enter");
  await expect(page.getByRole("alert")).toContainText("in the query");

  await openConsole(page, "dataService");
  for (const view of ["count", "table", "stream"]) {
    await button(page, view).click();
    await query.fill(`all bananas as a ${view}`);
    await query.press("Control+Enter");
    await expect(page.getByRole("alert")).toContainText("in the query");
  }
  await query.fill("all trackers");
  await button(page, "Query").click();
  await expect(page.getByText(/^[\d,]{3,} dispatches$/)).toBeVisible();
  await expect(button(page, "Query")).toBeEnabled();

  await openConsole(page, "conditions");
  await query.fill("user is admn");
  await query.press("Control+Enter");
  await expect(page.getByText("FALSE")).toBeVisible();
  await expect(page.getByText("This can't be understood")).toBeVisible();
  await query.fill("user is admin");
  await query.press("Control+Enter");
  await expect(page.getByText("TRUE")).toBeVisible();
  await expect(page.getByText("This can't be understood")).toBeHidden();
});
