import {
  build,
  choose,
  create,
  field,
  giveTo,
  openPage,
  rename,
  save,
  startAdmin,
  startBeside,
} from "./console";
import { button, followMenu } from "./people";
import { cameraPhoto, photo } from "./photo";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 30_000 });
test.slow();

test("a wiki page keeps its text and a picture from tab to tab, over a reload and through a refused save, and members see both", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "pages");
  await page.getByText("Coaching notebook", { exact: true }).click();
  await page.getByRole("tab", { name: "Content" }).click();
  const text = page.getByRole("textbox", { name: "Text", exact: true });
  await text.click();
  await page.keyboard.press("Control+End");
  await page.keyboard.type(" Drink two");
  await button(page, "Search").click();
  await expect(page.getByRole("dialog", { name: "Search" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(text).toBeFocused();
  await page.keyboard.type(" litres");
  await page.getByRole("tab", { name: "Preview" }).click();
  await page.getByRole("tab", { name: "Content" }).click();
  await expect(text).toBeFocused();
  await page.keyboard.type(" a day.");
  const choosing = page.waitForEvent("filechooser");
  await page.locator(".ql-image").click();
  await (await choosing).setFiles(photo("glass.png"));
  await expect(text.locator("img")).toBeVisible();

  await page.getByRole("tab", { name: "Edit" }).click();
  await page.reload();
  await field(page, "Name").fill("Notes for every day");
  await tell(sandboxPort, { match: "updatePage", status: 500 });
  await page.keyboard.press("Control+s");
  await expect(page.getByText("There was a problem saving. Please try again.")).toBeVisible();
  await page.getByRole("tab", { name: "Content" }).click();
  await expect(text).toContainText("Drink two litres a day.");
  await expect(text.locator("img")).toHaveAttribute("src", /^data:/);
  await save(page);

  const member = await startBeside(browser, sandboxPort);
  await followMenu(member, "Notebooks");
  await member.getByRole("link", { name: "Notes for every day" }).click();
  const paragraph = member.getByText("Everything worth reading twice. Drink two litres a day.");
  await expect(paragraph.locator("img")).toHaveAttribute("src", /^data:/);
});

test("a camera's photo gets into a text at a screen's size, before the next words", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "pages");
  await page.getByText("Coaching notebook", { exact: true }).click();
  await page.getByRole("tab", { name: "Content" }).click();
  const choosing = page.waitForEvent("filechooser");
  await page.locator(".ql-image").click();
  await (await choosing).setFiles(await cameraPhoto(page, "lake.jpg"));
  await page.keyboard.type("The lake");
  const image = page.getByRole("textbox", { name: "Text", exact: true }).locator("img");
  await expect.poll(() => image.evaluate((it: HTMLImageElement) => it.naturalWidth)).toBe(1440);
  await page.keyboard.type(" in spring");
  expect(await image.evaluate((it) => it.nextSibling?.textContent)).toMatch(/^The lake in spring/);

  // Whoever waits for the picture writes on behind it, too.
  const choosingAgain = page.waitForEvent("filechooser");
  await button(page, "image").click();
  await (await choosingAgain).setFiles(photo("glass.png"));
  await expect(image).toHaveCount(2);
  await page.keyboard.type("A glass");
  expect(await image.last().evaluate((it) => it.nextSibling?.textContent)).toMatch(/^A glass/);
});

test("marked words become the link, and a marked line is replaced alone", async ({ page, sandboxPort }) => {
  await startAdmin(page, sandboxPort, "pages");
  await page.getByText("Coaching notebook", { exact: true }).click();
  await page.getByRole("tab", { name: "Content" }).click();
  const text = page.getByRole("textbox", { name: "Text", exact: true });
  await text.fill("Read our page");
  await page.keyboard.press("Control+End");
  for (const _ of "our page") await page.keyboard.press("Shift+ArrowLeft");
  await page.locator(".ql-link").click();
  await expect(page.getByLabel("URL")).toBeFocused();
  await page.keyboard.type("example.com/food");
  await page.keyboard.press("Enter");
  await expect(text.getByRole("link", { name: "our page" })).toHaveAttribute(
    "href",
    "https://example.com/food",
  );
  await page.keyboard.type(" today");
  await expect(text).toHaveText("Read our page today");
  await expect(text.getByRole("link")).toHaveText("our page");

  await page.keyboard.press("Enter");
  await page.keyboard.type("Next line");
  await text.getByText("Read").click({ clickCount: 3 });
  await page.locator(".ql-link").click();
  await page.getByLabel("URL").fill("example.com/all");
  await page.keyboard.press("Enter");
  await expect(text.getByRole("link")).toHaveText("Read our page today");
  await page.keyboard.type("!");
  await expect(text.getByText("Next line")).toHaveText("Next line");

  // Another address, in the box beside the link.
  await text.getByRole("link").click();
  await page.locator(".ql-action").click();
  await page.keyboard.type("example.com/drinks");
  await page.keyboard.press("Enter");
  await page.keyboard.type(" and tomorrow");
  await expect(text.locator(":scope > *").first()).toHaveText("Read our page today and tomorrow!");
  await expect(text.getByRole("link", { name: "Read our page today", exact: true })).toHaveAttribute(
    "href",
    "https://example.com/drinks",
  );

  await text.getByText("Read").click({ clickCount: 3 });
  await page.keyboard.type("Sleep well");
  await expect(text.locator(":scope > *")).toHaveText(["Sleep well", "Next line"]);
  await text.getByText("Next line").click({ clickCount: 3 });
  await page.keyboard.press("ControlOrMeta+c");
  await text.getByText("Sleep").click({ clickCount: 3 });
  await page.keyboard.press("ControlOrMeta+v");
  await expect(text.locator(":scope > *")).toHaveText(["Next line", "Next line"]);
});

test("an admin makes a tracker, a page and a menu that leads to it, and a member uses all of them", async ({
  page: admin,
  browser,
  sandboxPort,
}) => {
  await startAdmin(admin, sandboxPort, "trackers");
  await build(admin, "Stretching", () => field(admin, "Body metric").fill("{values.minutes} minutes"));
  await button(admin, "+ Add property").click();
  await field(admin, "Title").fill("Minutes");
  await choose(admin, "Capture as", "Number");
  await rename(admin, "minutes");
  await save(admin);
  await giveTo(admin, "Members");

  const advice = "Slowly, and never until it hurts.";
  await create(admin, "Wiki", "How to stretch", "Members");
  await admin.getByRole("tab", { name: "Content" }).click();
  await admin.getByRole("textbox", { name: "Text", exact: true }).fill(advice);
  await save(admin);
  await admin.getByRole("tab", { name: "Preview" }).click();
  await expect(admin.getByRole("tabpanel")).toContainText(advice);

  await openPage(admin, "Navigation");
  await build(admin, "Morning menu", async () => {
    await choose(admin, "Location", "web");
    await field(admin, "Priority").fill("-5");
  });
  await button(admin, "+ Add row").first().click();
  await field(admin, "Title").fill("Stretch");
  await choose(admin, "Target", "Wiki");
  await choose(admin, "Wiki id", "How to stretch");
  await button(admin, "+ Add row").first().click();
  await field(admin, "Title").fill("Diary");
  await choose(admin, "Target", "Stream");
  await save(admin);
  await expect(admin.getByRole("banner").getByRole("tab", { name: "Diary" })).toBeVisible({
    timeout: 10_000,
  });
  await giveTo(admin, "Members");

  const member = await startBeside(browser, sandboxPort);
  await member.getByRole("banner").getByRole("tab", { name: "Stretch" }).click();
  await expect(member.getByText(advice)).toBeVisible();
  await member.getByRole("banner").getByRole("tab", { name: "Diary" }).click();
  await button(member, "New").click();
  await member.getByRole("menuitem", { name: "New post" }).click();
  const editor = member.getByRole("dialog", { name: "Write" });
  await editor.getByRole("button", { name: "Options" }).click();
  const options = member.getByRole("dialog", { name: "Options" });
  await options.getByRole("button", { name: "Stretching" }).click();
  await options.getByRole("button", { name: "Close" }).click();
  await field(member, "Minutes").fill("12");
  await editor.getByRole("button", { name: "Submit" }).click();
  await expect(member.getByText("12 minutes", { exact: true })).toBeVisible();
});
