import type { Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { field, openRecord, startAdmin, startBeside } from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

/** What a record's View tab says under a name. */
const shown = (page: Page, name: string) => page.getByRole("row", { name }).getByRole("cell");

/** Follows an entry of the console's menu. */
const open = (page: Page, entry: string) =>
  page.getByRole("navigation").getByRole("link", { name: entry, exact: true }).click();

async function give(page: Page, name: string): Promise<void> {
  const right = page.getByRole("switch", { name, exact: true });
  await right.click();
  await expect(right).toHaveAttribute("aria-disabled", "false");
  await expect(right).toBeChecked();
}

/** Makes a record of a page and gives it to groups. */
async function create(page: Page, entry: string, name: string, ...groups: string[]): Promise<void> {
  await open(page, entry);
  await button(page, "Add an entry").click();
  await field(page, "Name").fill(name);
  await page.keyboard.press("Control+s");
  await expect(page.getByRole("heading", { level: 2, name, exact: true })).toBeVisible();
  await expect(button(page, "Save")).toBeHidden();
  for (const group of groups) {
    await page.getByRole("tab", { name: "Security" }).click();
    await give(page, group);
  }
}

/** Somebody who belongs to another org alone. */
function strangerTo({ platform }: Sandbox, orgName: string): string {
  const org = platform.orgs.find(({ name }) => name === orgName)!;
  const stranger = [...platform.people.values()].find(
    ({ id }) => !org.members.has(id) && platform.orgsOf(id).length > 0,
  );
  return stranger!.email;
}

test("an invite leads somebody new to a group's channel and swimlane", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  test.slow();
  await startAdmin(page, sandboxPort, "home");
  await create(page, "Groups", "Runners");
  await create(page, "Group channels", "Morning laps", "Runners");
  await create(page, "Swimlanes", "Routes", "Runners");
  await open(page, "Security");
  await page.getByRole("tab", { name: "Swimlane post", exact: true }).click();
  await give(page, "Routes: Runners");
  await create(page, "Invite codes", "Run with us", "Runners", "Members");
  await page.getByRole("tab", { name: "View" }).click();
  const code = await shown(page, "Code").innerText();

  const runner = await startBeside(browser, sandboxPort, strangerTo(sandbox, "Willow Health Coaching"));
  await runner.goto("/join");
  await field(runner, "Enter code").fill(code);
  await button(runner, "Send").click();
  await button(runner, "Join").click();
  await button(runner, "Finish").click();
  await expect(runner.getByRole("banner").getByText("Willow Health Coaching")).toBeVisible();

  await runner.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await runner.getByText("Morning laps").click();
  await field(runner, "Morning laps").fill("Who runs tomorrow?");
  await button(runner, "Send").dispatchEvent("click");

  await runner.getByRole("banner").getByRole("tab", { name: "Stream" }).click();
  await button(runner, "New").click();
  await runner.getByRole("menuitem", { name: "New post" }).click();
  const editor = runner.getByRole("dialog", { name: "Write" });
  await editor.getByRole("textbox", { name: "Title..." }).fill("Along the river");
  await editor.getByRole("button", { name: "Options" }).click();
  const options = runner.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "Routes" }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await editor.getByRole("button", { name: "Submit" }).click();
  await expect(runner.getByText("Along the river")).toBeVisible();

  await open(page, "Group channels");
  await openRecord(page, "Morning laps", "Chat");
  await expect(page.getByText("Who runs tomorrow?").first()).toBeVisible();
});

test("an API key's secret is seen by admins who ask for it, and kept nowhere", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "api");
  await openRecord(page, "Key 1", "View");
  const apiKey = await shown(page, "Api Key").innerText();
  const keys = sandbox.platform.orgs.flatMap(({ records }) => records.apiKeys);
  const secret = String(keys.find((key) => key.apiKey === apiKey)!.apiSecret);
  await expect(shown(page, "Api Secret")).toHaveText(/^•+$/);
  await button(page, "Show the secret").click();
  await expect(shown(page, "Api Secret")).toHaveText(secret);

  const sent: string[] = [];
  page.on("request", (request) => sent.push(request.postData() ?? ""));
  await page.getByRole("tab", { name: "Edit" }).click();
  await page.getByRole("switch", { name: "Status" }).click();
  await tell(sandboxPort, { match: "updateApiKey", status: 500 });
  await button(page, "Save").click();
  await expect(page.getByText("There was a problem saving")).toBeVisible();
  expect(sent.some((text) => text.includes("updateApiKey"))).toBe(true);
  expect(sent.filter((text) => text.includes(secret))).toEqual([]);
  expect(
    await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }])),
  ).not.toContain(secret);

  const trainer = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await trainer.goto(page.url());
  await expect(trainer.getByText("This page is for the admins of your organization.")).toBeVisible();
});

test("a file's lines that don't fit its columns are named and found", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "import");
  const people = Array.from({ length: 20_000 }, (_, index) => `Person ${index};Oslo`);
  people[14_999] = "Nobody";
  await page.locator("input[type=file]").setInputFiles({
    name: "people.csv",
    mimeType: "text/csv",
    buffer: Buffer.from(["First Name;City", ...people].join("\r\n")),
  });
  await expect(page.getByText("people.csv: 20,000 lines")).toBeVisible();
  await expect(page.getByRole("columnheader", { name: "firstName" })).toBeVisible();
  await button(page, "15001 (too few values)").click();
  await expect(page.getByRole("rowheader", { name: "15001" })).toBeInViewport();
});
