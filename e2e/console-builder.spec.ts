import type { Page } from "@playwright/test";
import {
  build,
  choose,
  field,
  openConsole,
  openRecord,
  rename,
  save,
  startAdmin,
  startBeside,
  startToday,
} from "./console";
import { button, cardOfToday, followMenu } from "./people";
import { photo } from "./photo";
import { expect, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 30_000 });
test.slow();

const entries = (page: Page) => page.locator(".builder-side");
const entry = (page: Page, name: string) => entries(page).getByRole("button", { name });

async function addChips(page: Page, label: string, chips: readonly string[]): Promise<void> {
  const box = page.getByRole("combobox", { name: label, exact: true });
  for (const chip of chips) {
    await box.fill(chip);
    await box.press("Enter");
  }
}

async function addRow(page: Page, table: string, cells: Record<string, string>): Promise<void> {
  const box = page.locator("div").filter({ has: page.getByRole("table", { name: table, exact: true }) });
  await box.last().getByRole("button", { name: "+ Add row" }).click();
  for (const [column, text] of Object.entries(cells)) await field(page, column).fill(text);
  await page.keyboard.press("Enter");
}

test("an admin builds a tracker in forms alone, and a member records with it", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "trackers");
  await build(admin, "Evening", () =>
    expect(
      admin.getByText("Members see this once you have chosen their groups under “Security”."),
    ).toBeVisible(),
  );
  await expect(admin.getByText("Questions for members are added under “Metrics”.")).toBeVisible();

  const metrics: [key: string, title: string, as: string, more?: () => Promise<void>][] = [
    ["line", "In a line", "Text"],
    ["story", "The long story", "Block"],
    ["calm", "Was it calm?", "Boolean"],
    ["meal", "Dinner", "Dropdown", () => addChips(admin, "Enum", ["soup", "bread"])],
    ["place", "Where", "Radio", () => addChips(admin, "Enum", ["home", "out"])],
    ["mood", "Mood", "Range"],
    ["joy", "Joy", "Stars"],
    ["glasses", "Glasses", "Number"],
    ["walk", "Walk", "Time"],
    ["who", "With whom?", "Popup", () => addRow(admin, "Choices", { Value: "friends", Text: "My friends" })],
  ];
  for (const [key, title, as, more] of metrics) {
    await button(admin, "+ Add property").click();
    await field(admin, "Title").fill(title);
    await choose(admin, "Capture as", as);
    await more?.();
    await rename(admin, key);
  }
  await entry(admin, "The long story").click();
  await choose(admin, "Show input", "Rule");
  await field(admin, "Rule").fill("values.calm is false");
  await save(admin);

  await openConsole(admin, "security2");
  await admin.getByRole("tab", { name: "Trackers", exact: true }).click();
  await admin.getByRole("switch", { name: "Evening: Members", exact: true }).check();

  const member = await startBeside(browser, sandboxPort);
  await member.goto("/test");
  await member.locator("#tracker").click();
  await member.getByRole("option", { name: "Evening" }).click();
  const form = member.locator("section").filter({ has: button(member, "Save entry") });
  await field(member, "In a line").fill("Quiet");
  await form.getByRole("radio", { name: "out" }).check();
  await expect(field(member, "The long story")).toBeHidden();
  await form.getByRole("switch", { name: "Was it calm?" }).check();
  await form.getByRole("switch", { name: "Was it calm?" }).uncheck();
  await field(member, "The long story").fill("Thunder all night");
  await form.getByRole("button", { name: "Click to choose" }).click();
  await member.getByRole("dialog").getByText("My friends").click();
  await field(member, "Walk").click();
  await member.keyboard.press("Home");
  await member.keyboard.type("013000");
  await button(member, "Save entry").click();
  const entered = member.getByRole("region", { name: "Saved entry" });
  for (const row of ["Was it calm? No", "Walk 1 hr 30 min", "With whom? My friends"]) {
    await expect(entered.getByRole("row", { name: row })).toBeVisible();
  }
  const saved = await entered.locator("pre").textContent();
  expect(JSON.parse(saved!)).toMatchObject({
    line: "Quiet",
    place: "out",
    calm: false,
    story: "Thunder all night",
    who: "friends",
  });
});

test("an admin draws up a workflow with a decision, and a coach works it off", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "rules");
  await button(admin, "Add an entry").click();
  // The server doesn't tell which one is new.
  await openRecord(admin, "New rule");
  await field(admin, "Name").fill("After a bad night");
  await choose(admin, "Trigger", "tracker");
  await choose(admin, "Match", "Sleep");
  await save(admin);
  await admin.getByRole("tab", { name: "Builder", exact: true }).click();
  const steps = [
    { key: "start", name: "New", paths: { "Call them": "call", "Leave it": "left" } },
    { key: "call", name: "Calling", paths: { "Has slept": "left" } },
    { key: "left", name: "Done", paths: {} },
  ];
  for (const { key, name } of steps) {
    await button(admin, "+ Add property").click();
    await field(admin, "Step name").fill(name);
    if (key !== "start") await rename(admin, key);
  }
  const ways = admin.getByRole("group", { name: "Step paths" });
  for (const { key, paths } of steps) {
    await entry(admin, key).click();
    for (const [label, step] of Object.entries(paths)) {
      await button(admin, "+ Add new path").click();
      await ways.getByRole("textbox", { name: "Label" }).last().fill(label);
      await ways.getByRole("combobox", { name: "Step" }).last().click();
      await admin.getByRole("option", { name: `${step} - ` }).click();
    }
  }
  await save(admin);
  await entry(admin, "Summary").click();
  await expect(admin.locator(".react-flow__edge")).toHaveCount(3);
  await button(admin, "+ Add property").click();
  await entry(admin, "Summary").click();
  await button(admin, "Discard changes").click();
  await button(admin, "Discard").click();
  await expect(admin.locator(".react-flow__node")).toHaveCount(3);

  const member = await startBeside(browser, sandboxPort);
  await member.goto("/test");
  await member.locator("#tracker").click();
  await member.getByRole("option", { name: "Sleep" }).click();
  await button(member, "Save entry").click();
  await expect(member.getByRole("region", { name: "Saved entry" })).toBeVisible();

  const coach = await startBeside(browser, sandboxPort, "trainer@demo.test");
  await followMenu(coach, "Inbox");
  const line = coach.locator(".inbox-line", { hasText: "After a bad night" });
  await line.click();
  const dialog = coach.getByRole("dialog");
  await expect(dialog.getByText("Leave it")).toBeVisible();
  await dialog.getByText("Call them").click();
  await dialog.getByText("Has slept").click();
  await expect(line).toContainText("Done");
});

test("an admin draws up a program of two weeks, and a member follows it from its first day", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "programKind");
  await build(admin, "Two good weeks", () => field(admin, "Duration").fill("14"));
  const section = (name: string) => entries(admin).getByRole("region", { name, exact: true });
  await section("Tracking variants").getByRole("button", { name: "+ Add row" }).click();
  await choose(admin, "Opens", "An entry of the tracker");
  await field(admin, "Variant handle").fill("walk");
  await choose(admin, "Entry tracker", "Activity");
  for (let day = 1; day <= 14; day++) {
    await section("Days").getByRole("button", { name: "+ Add row" }).click();
  }
  await section("Days").getByRole("button", { name: "Day 1", exact: true }).click();
  const choosing = admin.waitForEvent("filechooser");
  await admin.getByText("+ Card image").click();
  await (await choosing).setFiles(photo("lake.png"));
  await expect(admin.getByRole("tabpanel").getByText("lake.png")).toBeVisible();
  await expect(admin.getByRole("tabpanel").getByText("image/png")).toBeVisible();
  await button(admin, "+ Add new single task").click();
  await choose(admin, "Variant", "walk");
  const tasks = admin.getByRole("group", { name: "Single tasks" });
  await tasks.getByRole("textbox", { name: "Title", exact: true }).fill("Walk around the lake");
  await save(admin);

  await openConsole(admin, "program");
  await button(admin, "Add an entry").click();
  await field(admin, "Name").fill("Two weeks in winter");
  await choose(admin, "Program kind", "Two good weeks");
  await startToday(admin);
  await save(admin);
  await admin.getByRole("tab", { name: "User list" }).click();
  await admin.getByRole("tabpanel").getByRole("textbox", { name: "Search" }).first().fill("Mia");
  await button(admin, "Mia Berger").click();
  await button(admin, "Add").click();
  await expect(admin.getByText("Count 1", { exact: true })).toBeVisible();

  const member = await startBeside(browser, sandboxPort);
  await followMenu(member, "My days");
  const card = cardOfToday(member);
  await card.getByRole("button", { name: "Two good weeks" }).click();
  await expect(card).toContainText("DAY1");
  await expect(card).toHaveCSS("background-image", /lake\.png/);
  await card.click();
  await member.getByRole("dialog").getByRole("button", { name: "Walk around the lake" }).click();
  await expect(member.getByRole("dialog", { name: "Write" })).toBeVisible();
});

test("an admin moves a form's question while another changes one, and a member sees both", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "trackers");
  await openRecord(page, "Mood check-in", "Builder");
  const other = await startBeside(browser, sandboxPort, "admin@demo.test");
  await openConsole(other, "trackers");
  await openRecord(other, "Mood check-in", "Builder");
  await entry(other, "What fits?").click();
  await field(other, "Title").fill("Which words fit?");

  // A hand that means the first place often goes too far.
  await entry(page, "Anything on your mind?").dragTo(page.getByRole("heading", { name: "Metrics" }));
  await save(page);
  await save(other);

  const questions = [/^Anything on your mind/, /^How do you feel/, /^Which words fit/];
  for (const admin of [page, other]) {
    await admin.reload();
    await expect(entry(admin, "Which words fit?")).toBeVisible();
    await expect(entries(admin).locator("[data-row]")).toHaveText(questions);
  }
  const member = await startBeside(browser, sandboxPort);
  await member.goto("/test");
  await member.locator("#tracker").click();
  await member.getByRole("option", { name: "Mood check-in" }).click();
  const form = member.locator("section").filter({ has: button(member, "Save entry") });
  await expect(form).toContainText(/Anything on your mind.*How do you feel.*Which words fit/s);
});

test("what is typed stays as it is: while the text has mistakes, and when it is taken back", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "trackers");
  await openRecord(page, "Mood check-in", "Builder");
  await entry(page, "What fits?").click();
  await page.getByRole("tab", { name: "JSON" }).click();
  const code = page.getByRole("textbox", { name: "JSON" });
  await code.click();
  await page.keyboard.press("Control+End");
  await page.keyboard.type(" and more");
  await expect(button(page, "Save")).toBeDisabled();

  await page.getByRole("tab", { name: "View", exact: true }).click();
  await page.getByRole("tab", { name: "Builder", exact: true }).click();
  await expect(page.getByText("This document can't be read.")).toBeVisible();
  await expect(button(page, "Back to the builder")).toBeDisabled();
  await button(page, "Discard changes").click();
  await button(page, "Discard").click();
  await button(page, "Back to the builder").click();

  await entry(page, "What fits?").click();
  await field(page, "Title").press("Home");
  await page.keyboard.type("And ");
  await expect(field(page, "Title")).toHaveValue("And What fits?");
  await expect(entry(page, "And What fits?")).toBeVisible();
  for (let sign = 0; sign < 4; sign++) await page.keyboard.press("Backspace");
  await expect(button(page, "Save")).toBeHidden();
});

test("a mistake in a form's JSON is kept, and nothing is saved before it is mended", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "org");
  await page.getByRole("tab", { name: "Builder", exact: true }).click();
  await page.getByRole("region", { name: "User profile display" }).getByText("default").click();
  const code = page.getByRole("textbox", { name: "Header for whoever looks" });
  await code.click();
  await page.keyboard.press("Control+End");
  await page.keyboard.type(" and more");
  await expect(button(page, "Save")).toBeDisabled();

  await page.getByRole("tab", { name: "View", exact: true }).click();
  await page.getByRole("tab", { name: "Builder", exact: true }).click();
  await expect(page.locator(".cm-content")).toContainText("} and more");
  await expect(button(page, "Save")).toBeDisabled();
});

test("a document's entries and the one that is edited take turns in a phone's window", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "trackers");
  await page.setViewportSize({ width: 390, height: 844 });
  await page.reload();
  await openRecord(page, "Mood check-in", "Builder");
  await entry(page, "What fits?").click();
  await expect(entry(page, "What fits?")).toBeHidden();
  await field(page, "Title").fill("What is it like?");
  await page.locator(".builder-pane").getByRole("button", { name: "Back", exact: true }).click();
  await expect(entry(page, "What is it like?")).toBeFocused();
});
