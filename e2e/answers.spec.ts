import type { Sandbox } from "../sandbox/server";
import { button, clients, signIn } from "./people";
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
