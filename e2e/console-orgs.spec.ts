import {
  create,
  field,
  give,
  openPage,
  openRecord,
  shown,
  startAdmin,
  startBeside,
  strangerTo,
} from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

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
  await openPage(page, "Security");
  await page.getByRole("tab", { name: "Swimlane post", exact: true }).click();
  await give(page, "Routes: Runners");
  await create(page, "Invite codes", "Run with us", "Runners", "Members");
  await page.getByRole("tab", { name: "View" }).click();
  const code = await shown(page, "Code").innerText();

  const { email } = strangerTo(sandbox, "Willow Health Coaching");
  const runner = await startBeside(browser, sandboxPort, email);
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

  await openPage(page, "Group channels");
  await openRecord(page, "Morning laps", "Chat");
  await expect(page.getByText("Who runs tomorrow?").first()).toBeVisible();
});

test("a channel that admins have just given to their own group is among their chats", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "home");
  await create(page, "Group channels", "Evening laps", "Members");
  await page.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await expect(page.getByRole("link", { name: "Evening laps" })).toBeVisible();
});

test("an API key's secret is seen by admins who ask for it, and kept nowhere", async ({
  page,
  browser,
  sandbox,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "api");
  await page.getByRole("button", { name: /^Key 1/ }).click();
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
