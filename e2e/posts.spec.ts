import type { Page } from "@playwright/test";
import { button, clients, followMenu, lookElsewhere, openPeople, signIn } from "./people";
import { expect, memberOrg, tell, test, waitForLists } from "./platform";

const cards = (page: Page) => page.getByRole("article");
const cardOf = (page: Page, text: string) => cards(page).filter({ hasText: text });
const scroller = (page: Page) => page.locator("[data-virtuoso-scroller]");

/** Writes a post with the round button, as everybody does. */
async function writePost(page: Page, text: string): Promise<void> {
  await button(page, "New").click();
  await page.getByRole("menuitem", { name: "New post" }).click();
  await page.getByRole("dialog").getByRole("textbox").first().fill(text);
  await button(page, "Submit").click();
  await expect(page.getByRole("dialog")).toBeHidden();
}

/** The client looks every minute for what others did, and begins two minutes after the sign-in. */
const passMinutes = (page: Page) => page.clock.runFor(180_000);

async function scrollTo(page: Page, top: number): Promise<void> {
  await scroller(page).evaluate((element, to) => element.scrollTo(0, to), top);
  await page.waitForTimeout(500);
}

/**
 * Time passes as the test says, but frames are drawn as ever: lists count on hearing of a scroll before the next one, and
 * would draw the cards in sight anew.
 */
async function installClock(page: Page): Promise<void> {
  const context = page.context();
  await context.addInitScript(() => Object.assign(window, { drawNext: window.requestAnimationFrame }));
  await page.clock.install();
  await context.addInitScript(() =>
    Object.assign(window, { requestAnimationFrame: Reflect.get(window, "drawNext") }),
  );
}

/** Where the card stands that somebody is reading. */
async function readingPlace(page: Page): Promise<() => Promise<number>> {
  const index = await cards(page).evaluateAll((all) =>
    all.findIndex((card) => card.getBoundingClientRect().bottom > window.innerHeight / 2),
  );
  const card = (await cards(page).nth(index).elementHandle())!;
  return () => card.evaluate((element) => element.getBoundingClientRect().top);
}

for (const { client, home, size } of clients) {
  test.describe(`the stream of the ${client}`, () => {
    // Where the demo's people live: around midnight, another zone has another day.
    const there = { viewport: size, timezoneId: "Europe/Berlin" };
    test.use(there);

    test("shows what a second person posts, and moves nothing under somebody who reads further down", async ({
      page,
      browser,
      sandboxPort,
    }) => {
      await installClock(page);
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await expect(cards(page).first()).toBeVisible();
      const other = await (await browser.newContext(there)).newPage();
      await other.goto(home);
      await signIn(other, sandboxPort, "trainer@demo.test");

      await writePost(other, "Good morning from the second person");
      await waitForLists();
      await passMinutes(page);
      await expect(cards(page).first()).toContainText("Good morning from the second person");

      // Nobody jumps over cards: a list learns how high they are only when it draws them.
      for (const top of [750, 1500, 2250, 3000]) await scrollTo(page, top);
      const place = await readingPlace(page);
      const before = await place();
      await writePost(other, "Good evening from the second person");
      await writePost(page, "Written while reading further down");
      await waitForLists();
      await passMinutes(page);
      await page.waitForTimeout(1000);
      expect(await place()).toBeCloseTo(before, 0);

      await scrollTo(page, 0);
      await page.clock.runFor(5000);
      await expect(cardOf(page, "Written while reading further down")).toBeVisible();
      await expect(cardOf(page, "Good evening from the second person")).toBeVisible();
    });

    test("is where it was for somebody who goes back to it", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await expect(cards(page).first()).toBeVisible();
      for (const top of [2000, 4000, 9000]) await scrollTo(page, top);
      const scrolled = () => scroller(page).evaluate(({ scrollTop }) => scrollTop);
      const before = { card: await (await readingPlace(page))(), scrolled: await scrolled() };
      await openPeople(page);
      await expect(page.getByRole("textbox", { name: "Search" })).toBeVisible();
      await page.goBack();
      await expect(cards(page).first()).toBeVisible();
      await expect.poll(async () => (await readingPlace(page))()).toBeCloseTo(before.card, 0);
      expect(await scrolled()).toBe(before.scrolled);
    });

    test("is where it was for somebody who looks elsewhere while their phone throws the page away", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await expect(cards(page).first()).toBeVisible();
      for (const top of [2000, 4000]) await scrollTo(page, top);
      const card = cardOf(page, "Said no to the second slice");
      await card.scrollIntoViewIfNeeded();
      const top = () => card.evaluate((element) => element.getBoundingClientRect().top);
      const before = await top();
      await card.getByText("Said no").click();
      await expect(page.getByRole("dialog")).toBeVisible();
      await lookElsewhere(page);
      await expect(page.getByRole("dialog")).toContainText("Said no");
      await page.keyboard.press("Escape");
      await expect.poll(top).toBeCloseTo(before, 0);

      await button(page, "New").click();
      await page.getByRole("menuitem", { name: "New post" }).click();
      const fields = page.getByRole("dialog").getByRole("textbox");
      await fields.first().fill("Back in a minute. ".repeat(200));
      await fields.last().scrollIntoViewIfNeeded();
      await lookElsewhere(page);
      await expect(page.getByRole("dialog")).toContainText("Back in a minute");
      await expect(fields.last()).toBeInViewport();

      // Somebody who reloads it themselves wants to see what is new.
      await page.reload();
      await expect(cards(page).first()).toBeVisible();
      expect(await scroller(page).evaluate(({ scrollTop }) => scrollTop)).toBe(0);

      await openPeople(page);
      const search = page.getByRole("textbox", { name: "Search" });
      await expect(page.getByText("Adam Reed")).toBeVisible();
      await scrollTo(page, 1000);
      await lookElsewhere(page);
      await expect(page.getByText("Jakob Berger")).toBeInViewport();
      await search.fill("Adam");
      await lookElsewhere(page);
      await expect(search).toHaveValue("Adam");
      await page.getByText("Adam Reed").click();
      await expect(page.getByRole("dialog")).toContainText("Adam Reed");
      const tab = page.getByRole("tab", { name: "Figures" });
      await tab.click();
      await lookElsewhere(page);
      await expect(page.getByRole("dialog")).toContainText("Adam Reed");
      await expect(tab).toHaveAttribute("aria-selected", "true");
      await page.keyboard.press("Escape");

      if (client === "web") return;
      await page.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
      await expect(page.getByText("Tomás Rivera")).toBeVisible();
      await page.setViewportSize({ ...size, height: 400 });
      await scrollTo(page, 80);
      await lookElsewhere(page);
      await expect.poll(() => scroller(page).evaluate(({ scrollTop }) => scrollTop)).toBe(80);
      await search.fill("Tom");
      await lookElsewhere(page);
      await expect(search).toHaveValue("Tom");
      await page.setViewportSize(size);

      await followMenu(page, "Diary");
      await button(page, "Next week").click();
      const day = page.locator(".day-card-page").nth(1);
      await expect.poll(() => day.evaluate(({ scrollHeight }) => scrollHeight)).toBeGreaterThan(800);
      await day.evaluate((element) => element.scrollTo(0, 200));
      await lookElsewhere(page);
      await expect(button(page, "Today")).toBeVisible();
      await expect.poll(() => day.evaluate(({ scrollTop }) => scrollTop)).toBe(200);

      await followMenu(page, "Plan my weeks");
      await page.getByRole("combobox", { name: "What matters most?" }).selectOption("Food");
      await button(page, "Send").click();
      await expect(page.getByText("Complete")).toBeVisible();
      await lookElsewhere(page);
      await expect(page.getByText("Complete")).toBeVisible();

      await followMenu(page, "Programs");
      await page.getByText("Lighter in twelve weeks").click();
      await page.getByRole("tab", { name: "Lessons" }).click();
      await button(page, "Small steps").first().click();
      await lookElsewhere(page);
      await expect(page.getByRole("dialog")).toContainText("Small is strong");
      await page.keyboard.press("Escape");

      await followMenu(page, "Profile");
      await page
        .getByText(/^Slept/)
        .first()
        .click();
      await button(page, "Edit").click();
      await expect(button(page, "Submit")).toBeVisible();
      await lookElsewhere(page);
      await expect(button(page, "Submit")).toBeVisible();
    });

    test("a like, an answer, a comment and a deletion show at once, and survive a cut line", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      const card = cardOf(page, "Cooking class tonight");
      const stored = sandbox.platform.orgs
        .at(-1)!
        .dispatches.between(undefined, undefined)
        .find(({ body }) => body.startsWith("Cooking class tonight"))!;
      const me = [...sandbox.platform.people.values()].find(({ email }) => email === "admin@demo.test")!.id;
      const own = (event: string) =>
        stored.actions.find((action) => action.event === event && action.userId === me);
      const like = card.getByRole("button", { name: /^Like/ });
      await expect(cards(page).first()).toBeVisible();
      await scrollTo(page, 500);
      // What a touch opens is fetched ahead.
      await page.waitForTimeout(2500);

      await tell(sandboxPort, { match: "mutation addAction", status: 200 });
      await like.click();
      await expect(page.getByText("This failure was asked for")).toBeVisible();
      await expect(like).toHaveAttribute("aria-pressed", "false");

      await page.context().setOffline(true);
      await like.click();
      await expect(like).toHaveAttribute("aria-pressed", "true");
      await card.getByRole("button", { name: "Not sure" }).click();
      await expect(card.getByRole("button", { name: "You" })).toBeVisible();
      await card.getByRole("heading", { name: "News" }).getByRole("button").click();
      const detail = page.getByRole("dialog");
      await detail.getByRole("textbox", { name: "Add comment..." }).fill("Is there a vegetarian soup?");
      await button(page, "Post").click();
      await expect(detail.getByText("Not sent")).toBeVisible();
      expect([own("like"), own("answer")]).toEqual([undefined, undefined]);

      await page.context().setOffline(false);
      await expect(detail.getByText("Not sent")).toBeHidden();
      await expect.poll(() => own("like")).toBeTruthy();
      await expect.poll(() => own("answer")?.payload).toBe("undecided");
      const texts = () => stored.comments.map(({ text }) => text);
      await expect.poll(texts).toContain("Is there a vegetarian soup?");

      // Stored, but the answer gets lost: it goes out again and is recognised.
      await tell(sandboxPort, { match: "mutation addComment", lose: true });
      await detail.getByRole("textbox", { name: "Add comment..." }).fill("And bread?");
      await button(page, "Post").click();
      await page.waitForTimeout(2000);
      await expect(detail.getByText("And bread?")).toHaveCount(1);
      expect(texts().filter((text) => text === "And bread?")).toHaveLength(1);
      await button(page, "Close").click();

      const remove = async () => {
        await card.getByRole("button", { name: "Options" }).click();
        page.once("dialog", (question) => question.accept());
        await page.getByRole("dialog").getByRole("button", { name: "Delete" }).click();
      };
      await tell(sandboxPort, { match: "deleteDispatch", status: 200, delay: 1000 });
      await remove();
      await expect(card).toBeHidden();
      await expect(page.getByText("This failure was asked for")).toBeVisible();
      await expect(card).toBeVisible();
      await remove();
      await expect(card).toBeHidden();
      // People at a keyboard go on with the next one.
      await expect(page.getByRole("article").locator(":focus")).toHaveAccessibleName("Options");
      await expect.poll(() => memberOrg(sandbox).dispatches.get(stored.id)).toBeUndefined();
    });
  });
}
