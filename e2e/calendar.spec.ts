import { button, signIn } from "./people";
import { expect, test } from "./platform";

test("a coach plans a day on the web, and it stands there on the phone", async ({ browser, sandboxPort }) => {
  const open = async (home: string, size: { width: number; height: number }) => {
    const page = await (await browser.newContext({ viewport: size })).newPage();
    await page.goto(home);
    await signIn(page, sandboxPort, "trainer@demo.test");
    await page.getByRole("banner").getByRole("tab", { name: "Calendar" }).click();
    return page;
  };
  const web = await open("/", { width: 1440, height: 900 });
  const inNextWeek = "tbody tr:nth-child(2) .month-cell";
  const day = web.locator(inNextWeek).first();
  await day.getByRole("button").first().click();
  await button(web, "New entry").click();
  await expect(web.getByRole("menuitem", { name: "Tell a friend" })).toHaveCount(0);
  await web.getByRole("menuitem", { name: "New post" }).click();
  const text = web.getByRole("dialog").getByRole("textbox").first();
  await text.fill("Prepare the spring course");
  // Choosing a word with two clicks belongs to the text, not to the day below it.
  await text.dblclick();
  await expect(web.getByRole("dialog")).toHaveCount(1);
  await button(web, "Submit").click();
  await expect(web.getByRole("dialog")).toBeHidden();
  await expect(day.locator(".mini-line", { hasText: "Prepare the spring" })).toHaveCount(1);

  const phone = await open("/phone/", { width: 390, height: 844 });
  await button(phone, "Switch view").click();
  await phone.locator(inNextWeek).first().click();
  await expect(phone.getByRole("article").getByText("Prepare the spring course")).toBeVisible();
});

test("a board of the week opens at today where it is wider than the window, and arrows lead over it", async ({
  page,
  sandboxPort,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  await button(page, "Menu").click();
  await page.getByRole("link", { name: "Team week" }).click();
  await expect(page.locator("[aria-current=date]")).toBeInViewport({ ratio: 1 });

  const person = button(page, "Open profile, Adam Reed");
  await person.press("ArrowDown");
  await expect(button(page, "Open profile, Alex Morgan-Hale")).toBeFocused();
  for (const key of ["ArrowRight", "ArrowUp", "ArrowLeft"]) await page.keyboard.press(key);
  await expect(person).toBeFocused();

  // Once Page Down has led away from the first person, they begin at what is in sight.
  for (const key of ["ArrowUp", "PageDown"]) await page.keyboard.press(key);
  await expect(person).not.toBeInViewport();
  await page.keyboard.press("ArrowDown");
  await expect(page.locator(".grid-row :focus")).toBeInViewport();
  await expect(person).not.toBeInViewport();

  // Home leads to the top, and Shift+Tab out of it, also from a row that is still there.
  await person.focus();
  for (let row = 0; row < 3; row++) await page.keyboard.press("ArrowDown", { delay: 100 });
  await page.keyboard.press("Home");
  await expect(button(page, "Open profile, Ada Lindqvist")).toBeInViewport({ ratio: 1 });
  await page.keyboard.press("Shift+Tab");
  await expect(button(page, "Next")).toBeFocused();
  await person.focus();

  // The row that has the focus by then is gone once Home has led to the top.
  for (let row = 0; row < 20; row++) await page.keyboard.press("ArrowDown", { delay: 100 });
  await expect(person).toHaveCount(0);
  await page.keyboard.press("Home");
  await expect(person).toBeInViewport();
  await page.keyboard.press("Shift+Tab");
  await expect(button(page, "Next")).toBeFocused();
});

test("whoever looks up a client in the team's week comes back to them there", async ({
  page,
  sandboxPort,
}) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "trainer@demo.test");
  await button(page, "Menu").click();
  await page.getByRole("link", { name: "Team week" }).click();
  await button(page, "Previous").click();
  const client = button(page, "Open profile, Ingrid Solberg");
  await button(page, "Open profile, Ada Lindqvist").focus();
  await expect(async () => {
    await page.keyboard.press("ArrowDown");
    await expect(client).toBeFocused({ timeout: 100 });
  }).toPass({ intervals: [0] });
  await page.keyboard.press("Enter");
  await page.getByRole("dialog").getByRole("link", { name: "Chat" }).press("Enter");
  await expect(page.getByPlaceholder("Message")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("dialog")).toBeVisible();
  await expect(page.locator(".grid-row", { hasText: "Ingrid Solberg" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(client).toBeFocused();
  // It is last week still.
  await expect(page.locator("[aria-current=date]")).toHaveCount(0);
});

test("the month stays on paper, which is narrower than the window", async ({ page, sandboxPort }) => {
  await page.goto("/");
  await signIn(page, sandboxPort, "member@demo.test");
  await page.getByRole("tab", { name: "Calendar" }).click();
  const month = page.getByRole("columnheader", { name: "Wed" });
  await expect(month).toBeVisible();
  await page.emulateMedia({ media: "print" });
  await page.setViewportSize({ width: 718, height: 1000 });
  // A tab without room for its words has them as a title.
  await expect(page.getByTitle("Calendar")).toBeVisible();
  await expect(month).toBeVisible();
  await page.emulateMedia({ media: "screen" });
  await expect(month).toBeHidden();
});
