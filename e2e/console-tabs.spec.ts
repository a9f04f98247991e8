import { openRecord, startAdmin } from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

test("a script runs as it is saved and shown, and live only after a warning", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "scripts");
  await openRecord(page, "Weekly summary", "Scripting");
  await page.getByRole("textbox", { name: "lua" }).press("Control+End");
  await page.keyboard.type('\nlog("All done")');
  await expect(button(page, "Run")).toBeDisabled();
  await page.keyboard.press("Control+s");
  await button(page, "Run").click();
  const result = page.getByRole("textbox", { name: "Result" });
  await expect(result).toHaveValue(/All done/);

  await button(page, "Mode: Safe").click();
  await page.getByRole("menuitem", { name: "Live" }).click();
  await button(page, "Run live").click();
  const warning = page.getByRole("alertdialog");
  await expect(warning).toContainText("This is a live run");
  await warning.getByRole("button", { name: "Run live" }).click();
  await expect(result).toHaveValue(/live run/);
  await expect(button(page, "Mode: Safe")).toBeVisible();
  await page.getByRole("tab", { name: "History" }).click();
  await expect(page.getByText("All done")).toBeVisible();

  const scripts = [...sandbox.platform.orgs].flatMap(({ records }) => records.scripts);
  scripts.find(({ body }) => String(body).includes("All done"))!.body = 'log("By a colleague")';
  await page.getByRole("tab", { name: "Scripting" }).click();
  await button(page, "Run").click();
  await expect(result).toHaveValue(/^Not run/);
  await expect(page.getByRole("textbox", { name: "lua" })).toContainText("By a colleague");
  await tell(sandboxPort, { match: "invokeScript", delay: 2000 });
  await button(page, "Run").click();
  await page.getByRole("tab", { name: "History" }).click();
  await page.getByRole("tab", { name: "Scripting" }).click();
  await expect(button(page, "Run")).toBeDisabled();
  await expect(result).toHaveValue(/By a colleague/);
});

test("a document with errors never replaces a working one", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "org");
  await page.getByRole("tab", { name: "Configure" }).click();
  const editor = page.getByRole("textbox", { name: "json" });
  await editor.press("Control+Home");
  await page.keyboard.type("[");
  await page.keyboard.press("Control+s");
  await expect(page.getByText("1 Error")).toBeVisible();
  await expect(button(page, "Save")).toBeDisabled();
  await page.keyboard.press("Backspace");
  await expect(page.getByText("1 Error")).toBeHidden();
  // Of a long document only what is in sight is drawn.
  await expect(editor).toContainText("coaches");
});

test("a record that can't be deleted stays, and says so", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "groups");
  await openRecord(page, "Staff", "Delete");
  await tell(sandboxPort, { match: "deleteGroup", status: 500 });
  await button(page, "Delete").click();
  await button(page, "Yes, really delete").click();
  await expect(page.getByRole("alert")).toContainText("could not be deleted");
  await button(page, "Delete").click();
  await button(page, "Yes, really delete").click();
  await expect(page.getByText("Choose object from left to display")).toBeVisible();
  await expect(button(page, "Staff")).toBeHidden();
});
