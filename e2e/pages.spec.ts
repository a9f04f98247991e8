import { joinOrg, newPerson } from "../sandbox/seed/newPerson";
import type { Sandbox } from "../sandbox/server";
import { button, clients, followMenu, lookElsewhere, openPeople, signIn } from "./people";
import { expect, memberOrg, test } from "./platform";

/** A page that tests fill with their own cells. */
function firstVisit(sandbox: Sandbox) {
  const org = memberOrg(sandbox);
  return { org, layout: org.records.layouts.find(({ handle }) => handle === "first-visit")! };
}

for (const { client, home, size } of clients) {
  test.describe(`a page of the org on the ${client}`, () => {
    test.use({ viewport: size });

    test("a member does what the page asks for, and the page notices", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "My page");
      await page.getByRole("button", { name: "How are you?" }).click();
      await page.getByRole("slider", { name: "How do you feel?" }).press("End");
      await page.getByRole("button", { name: "Submit" }).click();
      await expect(page.getByText("Thank you for checking in.")).toBeVisible();
    });
  });
}

for (const people of [8, 200])
  test(`whoever goes elsewhere and back goes on where they were on a page and in its table of ${people}`, async ({
    page,
    sandbox,
    sandboxPort,
  }) => {
    const org = memberOrg(sandbox);
    for (let number = 8; number < people; number++) {
      joinOrg(org, newPerson({ email: `${number}@demo.test`, first: "Zoe", last: String(number) }));
    }
    for (const layout of org.records.layouts) {
      layout.document = layout.document?.replaceAll("limit 8", `limit ${people}`);
    }
    await page.setViewportSize({ width: 1280, height: 500 });
    await page.goto("/");
    await signIn(page, sandboxPort, "trainer@demo.test");
    await followMenu(page, "My page");
    const table = page.getByRole("region", { name: "Who needs a word?" });
    await expect(table.getByText("Ben Carter")).toBeAttached();
    const areas = page.locator("main :is(.scroll-area, .table-frame)");
    await areas.evaluateAll((all) => {
      for (const [index, area] of all.entries()) area.scrollTo(0, 300 / (1 + 5 * index));
    });
    await openPeople(page);
    await page.goBack();
    await expect(table).toBeVisible();
    await expect
      .poll(() => areas.evaluateAll((all) => all.map(({ scrollTop }) => scrollTop)))
      .toEqual([300, 50]);
  });

test("a coach opens the entries behind a number of a chart page", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  await followMenu(page, "Charts");
  await page.getByRole("button", { name: "The team's week" }).click();
  const workouts = page.getByRole("row", { name: /^Workout/ });
  const number = workouts.getByRole("button").filter({ hasText: /[1-9]/ }).first();
  const count = Number(await number.textContent());
  await number.click();
  await expect(page.getByRole("dialog", { name: "Entries" }).getByRole("article")).toHaveCount(count);
  await page.goBack();
  await expect(page.getByText("Select chart from right")).toBeVisible();
});

test("paper gets a page down to its end", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await followMenu(page, "My page");
  await expect(page.getByRole("region", { name: "Your next calls" })).toBeVisible();
  const paper = await page.pdf();
  expect(paper.toString("latin1").match(/\/Type \/Page\b/g)?.length).toBeGreaterThan(1);
});

test("on a day's card, white words of the org stand on dark ground, and its lists on light", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const { org, layout } = firstVisit(sandbox);
  const white = { color: "white" };
  const body = `<p style="color: white">Good morning</p><p class="text-muted">Slept well?</p>
    <p class="bg-light">Until noon</p>`;
  const cols = [
    { tile: "text", body },
    { tile: "simpleTable", title: "Open", options: { title: white }, data: { rows: [["Sunday", "closed"]] } },
  ];
  layout.document = JSON.stringify({ page: { styles: white }, rows: [{ cols }] });
  await page.goto("/phone/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto(`/phone/#/${org.id}/cards/day/${layout.id}`);
  const colors = (words: string) =>
    page
      .getByText(words, { exact: true })
      .first()
      .evaluate((element) => {
        let ground = element;
        while (getComputedStyle(ground).backgroundColor === "rgba(0, 0, 0, 0)")
          ground = ground.parentElement!;
        return `${getComputedStyle(element).color} on ${getComputedStyle(ground).backgroundColor}`;
      });
  const whiteOnDark = "rgb(255, 255, 255) on rgb(102, 102, 102)";
  expect(await colors("Good morning")).toBe(whiteOnDark);
  expect(await colors("Slept well?")).toBe(whiteOnDark);
  expect(await colors("Open")).toBe(whiteOnDark);
  const darkOnLight = /^rgba\(0, 0, 0, 0.87\) on rgb\(2[45]\d, 2[45]\d, 25\d\)$/;
  expect(await colors("Sunday")).toMatch(darkOnLight);
  expect(await colors("Until noon")).toMatch(darkOnLight);
});

test("what somebody opened on a page is open after a look elsewhere, once", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  const { org, layout } = firstVisit(sandbox);
  const cell = (title: string) => ({ tile: "actions", actions: [{ title, target: "post" }] });
  const tasks = { tile: "tasks", tasks: [{ title: "Weigh in" }] };
  layout.document = JSON.stringify({ rows: [{ cols: [cell("Write it down"), cell("Ask"), tasks, tasks] }] });
  await page.goto("/phone/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto(`/phone/#/${org.id}/page/own/${layout.id}`);
  // Only now the browser knows it as a place of its own.
  await page.reload();
  for (const name of ["Ask", "Weigh in"]) {
    await button(page, name).last().click();
    await page.getByRole("dialog").getByRole("textbox").first().fill("How long?");
    await lookElsewhere(page);
    await expect(page.getByRole("dialog").getByRole("textbox").first()).toHaveValue("How long?");
    await expect(page.locator("[role=dialog].editor")).toHaveCount(1);
    await button(page, "Submit").click();
    await expect(page.getByRole("dialog")).toHaveCount(0);
  }
  await followMenu(page, "My page");
  await page.getByText("Breakfast that lasts").click();
  await expect(page.getByText("Something with protein")).toBeVisible();
  await lookElsewhere(page);
  await expect(page.getByText("Something with protein")).toBeVisible();
  await page.evaluate(() => document.dispatchEvent(new Event("backbutton")));
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await lookElsewhere(page);
  await expect(page.getByText("Breakfast that lasts")).toBeInViewport();
});
