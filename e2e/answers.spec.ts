import type { Page } from "@playwright/test";
import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
import { photo } from "./photo";
import { expect, memberOrg, test } from "./platform";

/** Puts a page of those cells in the place of the org's form, and answers with its address. */
function putForm(sandbox: Sandbox, ...steps: object[][]): { address: string; tracker: string } {
  const org = memberOrg(sandbox);
  const tracker = org.records.trackers.find(({ handle }) => handle === "goals")!.id;
  const page = org.records.layouts.find(({ handle }) => handle === "first-visit")!;
  const pages = steps.map((cols) => ({ rows: cols.map((cell) => ({ cols: [cell] })) }));
  const document = { page: { title: "Diary" }, ...(pages.length > 1 ? { pages } : pages[0]) };
  page.document = JSON.stringify(document).replaceAll("%tracker", tracker);
  return { address: `/${org.id}/page/diary/${page.id}`, tracker };
}

/** What the platform has of a tracker: days and values. */
const stored = (sandbox: Sandbox, tracker: string) =>
  memberOrg(sandbox)
    .dispatches.between(undefined, undefined)
    .filter(({ trackerId, data }) => trackerId === tracker && `${data}`.includes("answer"))
    .map(({ when, data }) => `${when} ${JSON.parse(`${data}`).answer}`)
    .sort();

const field = (title: string, kind = "field") => ({ tile: kind, title, form: { property: "answer" } });
const end = { tile: "compute", save: { tracker: "%tracker" }, options: { visual: true } };

for (const { client, home, size, path } of clients) {
  test.describe(`a form on a page on the ${client}`, () => {
    test.use({ viewport: size });

    test("keeps every answer, each on its day", async ({ page, sandbox, sandboxPort }) => {
      const { address, tracker } = putForm(sandbox, [field("What did you eat?"), end]);
      await page.clock.install();
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await page.goto(path(address));
      const answer = page.getByRole("textbox", { name: "What did you eat?" });
      const eat = async (meal: string) => {
        await answer.fill(meal);
        await button(page, "Save").click();
        await expect(page.getByRole("status").filter({ hasText: "Logged" })).toBeVisible();
        await expect(answer).toHaveValue("");
      };
      const day = () => page.evaluate(() => new Date().toLocaleDateString("en-CA"));
      const today = await day();
      await eat("eggs");
      await eat("pasta");
      await page.clock.fastForward("24:00:00");
      await eat("soup");
      const entries = [`${today} eggs`, `${today} pasta`, `${await day()} soup`];
      await expect.poll(() => stored(sandbox, tracker)).toEqual(entries);
    });
  });
}

test("a form that is open in two windows is one, and saved once", async ({ page, sandbox, sandboxPort }) => {
  const drink = { tile: "field", title: "And drink?", form: { property: "drink" } };
  const { address, tracker } = putForm(sandbox, [field("What did you eat?"), drink, end]);
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  const other = await page.context().newPage();
  const food = (window: Page) => window.getByRole("textbox", { name: "What did you eat?" });
  const tea = (window: Page) => window.getByRole("textbox", { name: "And drink?" });
  for (const window of [page, other]) await window.goto(address);
  await food(page).fill("eggs");
  await expect(food(other)).toHaveValue("eggs");
  await tea(other).fill("tea");
  await expect(tea(page)).toHaveValue("tea");
  await button(page, "Save").click();
  await expect(food(other)).toHaveValue("");
  await food(other).fill("soup");
  await button(other, "Save").click();
  const today = await page.evaluate(() => new Date().toLocaleDateString("en-CA"));
  await expect.poll(() => stored(sandbox, tracker)).toEqual([`${today} eggs`, `${today} soup`]);
});

test("nobody gets past a date that is none", async ({ page, sandbox, sandboxPort }) => {
  const { address, tracker } = putForm(sandbox, [field("Since when?", "date")], [end]);
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto(address);
  const date = page.getByRole("textbox", { name: "Since when?" });
  await date.fill("31.02.2026");
  await button(page, "Next").click();
  await expect(date).toBeFocused();
  await expect(page.getByText("Please enter a valid date")).toBeVisible();
  await date.fill("28.02.2026");
  await button(page, "Next").click();
  await expect(page.getByText("Logged")).toBeVisible();
  await expect
    .poll(() => stored(sandbox, tracker).map((entry) => entry.split(" ")[1]))
    .toEqual(["2026-02-28"]);
});

test("a photo that can't be uploaded yet waits in its form over a reload, and then with the entry", async ({
  context,
  page,
  sandbox,
  sandboxPort,
}) => {
  const picture = { tile: "attachment", title: "Photo", form: { property: "photo" } };
  const { address, tracker } = putForm(sandbox, [field("What did you eat?"), picture, end]);
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto(address);
  await context.route("**/storage/**", (route) => route.abort());
  await page.getByRole("textbox", { name: "What did you eat?" }).fill("soup");
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Photo" }).click();
  await (await chooser).setFiles(photo("soup.png"));
  await expect(page.getByRole("link", { name: "soup.png" })).toBeVisible();
  await page.reload();
  await expect(page.getByRole("link", { name: "soup.png" })).toBeVisible();
  await button(page, "Save").click();
  await expect(page.getByRole("link", { name: "soup.png" })).toBeHidden();
  expect(stored(sandbox, tracker)).toEqual([]);
  await context.unrouteAll();
  await expect.poll(() => stored(sandbox, tracker).length, { timeout: 60_000 }).toBe(1);
  const entries = memberOrg(sandbox).dispatches.between(undefined, undefined);
  const entry = entries.find(({ trackerId, data }) => trackerId === tracker && `${data}`.includes("soup"))!;
  expect(JSON.parse(`${entry.data}`).photo.attachment).toBe(entry.attachments[0]);
  expect(sandbox.platform.attachments.get(entry.attachments[0]!)!.fileName).toBe("soup.png");
});
