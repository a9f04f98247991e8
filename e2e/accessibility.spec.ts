import { devices, type Page } from "@playwright/test";
import axe from "axe-core";
import { idOf, xorIds } from "../sandbox/ids";
import { button, clients, expectSignedIn, followMenu, openPeople, signIn } from "./people";
import { expect, test } from "./platform";

/** What keeps somebody from using the screen that is open: unnamed controls, texts that can't be read, … */
async function seriousFaults(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  return page.evaluate(async () => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run();
    return violations
      .filter(({ impact }) => impact === "serious" || impact === "critical")
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  });
}

/** Signs in and looks at every kind of screen. */
async function expectNoSeriousFaults(
  page: Page,
  port: number,
  { home, path, edition }: { home: string; path: (screen: string) => string; edition: string },
): Promise<void> {
  await page.goto(home);
  await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
  expect(await seriousFaults(page)).toEqual([]);

  await signIn(page, port, "member@demo.test");
  const org = /[\da-f-]{36}/.exec(page.url())?.[0];
  const screens = {
    [`/${org}/roster/people/p0`]: "People",
    [`/${org}/stream/all/p1`]: "Stream",
    [`/${org}/outbox`]: "Sent",
    [`/${org}/chat/${idOf(`${org}/circle`)}`]: "Sunday runners",
    [`/${org}/chat/${xorIds(org!, idOf("member@demo.test"))}`]: edition,
    [`/${org}/page/home/home`]: "My page",
    "/profile": "Mia Berger",
    [`/${org}/relations`]: "Users related to you",
    [`/${org}/create-related-user`]: "Create",
    "/join": "Redeem join code",
    "/about": edition,
    "/logout": "Logout",
  };
  for (const [screen, heading] of Object.entries(screens)) {
    await page.goto(path(screen));
    await expect(page.getByRole("heading", { level: 1, name: heading })).toBeAttached();
    expect(await seriousFaults(page), screen).toEqual([]);
  }
}

test.describe("everybody can use the edition with a coloured ground", () => {
  // To this browser the client sends its session in headers: the platform is on another host, which gets no cookies.
  test.use({ userAgent: devices["Desktop Safari"].userAgent, contextOptions: { reducedMotion: "reduce" } });

  test("its screens have no serious faults", async ({ page, sandboxPort }) => {
    test.slow();
    await page.addInitScript(() => localStorage.setItem("local-locale", "en"));
    const home = "http://pressona.example";
    const path = (screen: string) => home + screen;
    await expectNoSeriousFaults(page, sandboxPort, { home, path, edition: "Pressona" });
    const manifest = await page.locator("link[rel=manifest]").getAttribute("href");
    expect(await (await fetch(`http://127.0.0.1:${sandboxPort}${manifest}`)).json()).toMatchObject({
      name: "Pressona",
    });
  });
});

test("high contrast leaves switches, the open tab, what is chosen, dialogs and the numbers of charts in sight", async ({
  page,
  sandboxPort,
}) => {
  await page.emulateMedia({ forcedColors: "active", colorScheme: "dark" });
  await page.goto("/");
  await signIn(page, sandboxPort, "admin@demo.test");
  const colorOf = (selector: string, property: string, part?: string) =>
    page
      .locator(selector)
      .first()
      .evaluate((it, [name, part]) => getComputedStyle(it, part).getPropertyValue(name!), [property, part]);
  const ground = await colorOf("body", "background-color");
  const ink = await colorOf("body", "color");

  await page.goto(`/${idOf("willow")}/admin/security2`);
  expect(await colorOf(".link-switch", "background-color", "::after")).not.toBe(ground);
  expect(await colorOf(".MuiTabs-indicator", "background-color")).not.toBe(ground);
  await page.goto(`/${idOf("willow")}/admin/dashboard`);
  expect(await colorOf(".MuiChartsAxis-root text", "fill")).toBe(ink);
  await page.goto(`/${idOf("willow")}/admin/org`);
  await page.getByRole("main").getByRole("tab", { name: "Edit" }).click();
  const red = page.getByRole("radio", { name: "#df2020" }).first();
  await expect(red).toHaveCSS("background-color", "rgb(223, 32, 32)");

  await page.getByRole("tab", { name: "Calendar" }).click();
  const chosen = await colorOf('.month-day[aria-pressed="true"]', "background-color");
  expect(chosen).not.toBe(await colorOf('.month-day[aria-pressed="false"]', "background-color"));
  expect(await colorOf('.month-day[aria-pressed="true"] .date', "-webkit-text-fill-color")).not.toBe(chosen);
  await button(page, "Menu").click();
  expect(await colorOf(".MuiDrawer-paper", "outline-style")).toBe("solid");
  // The brand's mark is white, as it lies on a coloured bar otherwise.
  await page.emulateMedia({ colorScheme: "light" });
  expect(await colorOf("header img", "filter")).toBe("invert(1)");
});

test("whoever goes by keyboard gets to the shortcuts past a stream, and sees which post and which day has the focus", async ({
  page,
  sandboxPort,
}) => {
  /** Whether the left edge of what has the focus looks otherwise without it. */
  const isFocusSeen = async () => {
    const focused = page.locator(":focus");
    const { x, y, height } = (await focused.boundingBox())!;
    const look = () => page.screenshot({ clip: { x: x - 4, y, width: 8, height } });
    const before = await look();
    await focused.blur();
    return !before.equals(await look());
  };
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  await button(page, "New").waitFor();
  await button(page, "Menu").focus();
  await page.keyboard.press("Tab");
  await expect(button(page, "New")).toBeFocused();
  await page.getByRole("article").getByRole("heading").getByRole("button").first().focus();
  expect(await isFocusSeen()).toBe(true);

  await page.getByRole("tab", { name: "Calendar" }).click();
  await page.locator("tr:nth-child(2) .month-day").first().click();
  await page.keyboard.press("ArrowRight");
  expect(await isFocusSeen()).toBe(true);
});

test("high contrast leaves the days of programs and diaries and the chosen view in sight", async ({
  page,
  sandboxPort,
}) => {
  await page.emulateMedia({ forcedColors: "active", colorScheme: "dark" });
  await page.goto("/phone/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.goto(`/phone/#/${idOf("willow")}/program-calendar`);
  const today = page.locator('.program-month-day[aria-current="date"]');
  await expect(today.locator(".program-month-bar")).not.toHaveCSS("background-color", "rgb(0, 0, 0)");
  await expect(today).toHaveCSS("outline-style", "dashed");
  await followMenu(page, "Diary");
  await expect(page.locator(".day-card .layout-cell").first()).toHaveCSS("border-color", "rgb(0, 0, 0)");
  await followMenu(page, "My plan");
  await expect(button(page, "List")).not.toHaveCSS("background-color", "rgba(0, 0, 0, 0)");
});

for (const { client, home, size, path } of clients) {
  test.describe(`everybody can use the ${client}`, () => {
    // Whoever asks for less motion gets the same dialogs, and none is measured while it fades in.
    test.use({ viewport: size, contextOptions: { reducedMotion: "reduce" } });

    test("its screens have no serious faults", async ({ page, sandboxPort }) => {
      test.slow();
      await expectNoSeriousFaults(page, sandboxPort, { home, path, edition: "Carvoni" });
    });

    test("a post can be read and answered without a mouse", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      // Early on a Monday, the week's plans stand above it.
      await page.setViewportSize({ ...size, height: 2000 });
      const card = page.getByRole("article").filter({ hasText: "Cooking class tonight" });
      await card.getByRole("heading", { name: "News" }).getByRole("button").focus();
      await page.keyboard.press("Enter");
      const post = page.getByRole("dialog");
      await expect(post.getByText("We chop, we stir")).toBeVisible();
      await expect(post.getByText("bringing bread")).toBeVisible();
      expect(await seriousFaults(page)).toEqual([]);
      await page.setViewportSize({ ...size, height: 400 });
      await page.keyboard.press("End");
      await expect(post.getByText("bringing bread")).toBeInViewport();
      await page.setViewportSize({ ...size, height: 2000 });
      await post.getByRole("button", { name: "Yes" }).focus();
      await page.keyboard.press("Enter");
      await expect(post.getByRole("button", { name: "You Yes" })).toBeVisible();
      await page.keyboard.press("Escape");
      await expect(post).toBeHidden();
      await expect(card.getByRole("button", { name: "You" })).toBeVisible();
    });

    test("the focus goes where a menu leads, to each step of a form and to a workout's next exercise", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await followMenu(page, "Profile");
      await expect(page.getByRole("main")).toBeFocused();
      await button(page, "Edit profile").press("Enter");
      for (const step of ["Your details", "Timezone and language"]) {
        await button(page, "Next").press("Enter");
        await expect(page.locator(":focus").getByRole("heading", { name: step })).toBeVisible();
      }
      await page.keyboard.press("Escape");
      await followMenu(page, "My days");
      await page.getByRole("button", { name: /DAY\s*10(?!\d)/ }).press("Enter");
      await page.getByRole("button", { name: "Strong in ten minutes" }).press("Enter");
      await page.getByRole("button", { name: /^start$/i }).press("Enter");
      for (const exercise of ["Arm circles", "Squats"]) {
        await expect(page.locator(":focus").getByRole("button", { name: exercise })).toBeVisible();
        await button(page, "Next").press("Enter");
      }
    });

    test("its dialogs take the focus, close with Escape and give it back", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "member@demo.test");
      await openPeople(page);
      // The browser's own list of what is read out: it takes in what it thinks was hidden by mistake.
      const reader = await page.context().newCDPSession(page);
      await reader.send("Accessibility.enable");
      for (const opener of ["Menu", "Search", "Adam Reed"]) {
        await button(page, opener).focus();
        await page.keyboard.press("Enter");
        const dialog = page.getByRole("dialog");
        await expect(dialog).toBeVisible();
        await expect.poll(() => dialog.evaluate((it) => it.contains(document.activeElement))).toBe(true);
        expect(await seriousFaults(page), opener).toEqual([]);
        const { nodes } = await reader.send("Accessibility.getFullAXTree");
        const roles = nodes.map(({ ignored, role }) => !ignored && role?.value);
        expect(
          roles.filter((role) => role === "main" || role === "dialog"),
          opener,
        ).toEqual(["dialog"]);
        await page.keyboard.press("Escape");
        await expect(dialog).toBeHidden();
        await expect(button(page, opener)).toBeFocused();
      }
      await expectSignedIn(page);
    });
  });
}
