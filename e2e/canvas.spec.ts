import type { Locator } from "@playwright/test";
import {
  addWidget,
  choose,
  dragInto,
  editCell,
  field,
  openRecord,
  row,
  startAdmin,
  startBeside,
} from "./console";
import { button } from "./people";
import { expect, tell, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 } });

const cells = (area: Locator) => area.getByRole("group");

const type = (area: Locator, name: string, text: string) => field(area, name).fill(text);

test("an admin builds a page from nothing, and a member fills it in on the phone", async ({
  page,
  browser,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "layouts");
  await button(page, "Add an entry").click();
  await type(page.locator("form, .model-tab"), "Name", "Good morning");
  await page.getByRole("tab", { name: "Canvas" }).click();
  for (const _ of ["words", "figures", "questions"]) await button(page, "row").click();
  await button(page, "Data source").click();
  const widgets = [
    ["Rich text", "Markup"],
    ["Chart", "Dispatch query"],
    ["Text field", "Dropdown", "Switch", "Template"],
  ];
  for (const [index, names] of widgets.entries()) {
    for (const name of names) await addWidget(page, name, row(page, index + 1));
    await expect(cells(row(page, index + 1))).toHaveCount(names.length);
  }

  await button(page, "row").click();
  await expect(row(page, 4)).toBeInViewport({ ratio: 1 });

  const chart = row(page, 2).getByText("Missing: Connections");
  await expect(chart).toBeVisible();

  const sourceId = await page.getByRole("rowheader", { name: /^ds-/ }).innerText();
  await editCell(page, sourceId, (source) =>
    type(source, "Query", "given user [$context], all trackers, all security from $date to -27 days"),
  );
  await editCell(page, "Text", async (cell) => {
    await type(cell, "Title", "Welcome");
    await cell.getByRole("tab", { name: "Editor" }).click();
    await expect(cell.getByRole("textbox", { name: "Text", exact: true })).toBeFocused();
    await page.keyboard.type("Good to see you.");
  });
  await editCell(page, "Content", async (cell) => {
    await choose(cell, "Tile", "Progress of a period");
    await type(cell, "Title of the period", "Twelve weeks");
    await cell.getByRole("textbox", { name: "First day", exact: true }).click();
    await page.keyboard.type(`1 January ${new Date().getFullYear() - 1}`);
    await page.keyboard.press("Tab");
    await type(cell, "Number of days", "1000");
    await type(cell, "First day shown (-7: a week before)", "-7");
    await type(cell, "Days shown after the end", "7");
    await cell.getByRole("radio", { name: /#/ }).first().click();
  });
  await editCell(page, "Chart", async (cell) => {
    await expect(cell.getByRole("textbox", { name: "Title", exact: true })).toBeFocused();
    await page.keyboard.type("Minutes of movement");
    await choose(cell, "Time series", "Days");
    await cell.getByRole("button", { name: "Add row" }).click();
    await cell.getByRole("combobox", { name: "Source" }).selectOption(sourceId);
    await cell.getByRole("combobox", { name: "Pick" }).fill("values.minutes");
  });
  await expect(chart).toBeHidden();
  await editCell(page, "Field", async (cell) => {
    await type(cell, "Title", "What will you do today?");
    await type(cell, "Property", "plan");
  });
  await editCell(page, "Template", async (cell) => {
    await cell.getByRole("button", { name: "Add row" }).click();
    await type(cell, "Rule", "Today: {values.plan}");
  });
  await button(page, "Save").click();
  await expect(page.getByText("Not saved yet")).toBeHidden();

  await page.getByRole("tab", { name: "Security" }).click();
  await page.getByRole("switch", { name: "Members", exact: true }).click();
  await page.getByRole("tab", { name: "View" }).click();
  const id = (await page.getByRole("tabpanel").innerText()).match(/[\da-f]{8}(-[\da-f]+){4}/)![0];

  const phone = await startBeside(browser, sandboxPort, "member@demo.test", "/phone/");
  const org = phone.url().split("/#/")[1]!.split("/")[0];
  await phone.goto(`/phone/#/${org}/page/Good%20morning/${id}`);
  await expect(phone.getByText("Good to see you.")).toBeVisible();
  await expect(phone.getByRole("progressbar", { name: "Twelve weeks" })).toBeVisible();
  await expect(phone.getByRole("heading", { name: "Minutes of movement" })).toBeVisible();
  await type(phone.locator("body"), "What will you do today?", "Swim");
  await expect(phone.getByText("Today: Swim")).toBeVisible();
});

test("cells are moved and resized with the mouse and by keyboard, and a refused save loses nothing", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "layouts");
  await openRecord(page, "My page", "Canvas");
  const chart = page.getByRole("group", { name: "Minutes of movement [Chart]" });
  const width = page.getByRole("slider", { name: "Width of Minutes of movement [Chart]" });
  await expect(width).toHaveAttribute("aria-valuenow", "6");
  await button(page, "mobile").click();
  await expect(width).toHaveAttribute("aria-valuenow", "12");
  await button(page, "desktop").click();

  const box = (await width.boundingBox())!;
  await width.hover();
  await page.mouse.down();
  await page.mouse.move(box.x - 140, box.y, { steps: 5 });
  await page.mouse.up();
  await expect(width).toHaveAttribute("aria-valuenow", "3");
  await width.press("ArrowRight");
  await expect(width).toHaveAttribute("aria-valuenow", "4");

  await dragInto(row(page, 2), chart);
  await expect(cells(row(page, 2)).last()).toHaveAccessibleName("Minutes of movement [Chart]");
  await chart.press("Space");
  await expect(page.getByText("Row 2", { exact: true })).toBeAttached();
  await page.keyboard.press("ArrowDown");
  await expect(page.getByText("Row 3", { exact: true })).toBeAttached();
  await page.keyboard.press("Space");
  await expect(cells(row(page, 3)).last()).toHaveAccessibleName("Minutes of movement [Chart]");
  await expect(chart).toBeFocused();

  // A text that can't be read changes nothing, and stays to be mended.
  await button(page, "Edit Minutes of movement [Chart]").click();
  const dialog = page.getByRole("dialog");
  await dialog.getByRole("tab", { name: "JSON" }).click();
  await dialog.getByRole("textbox", { name: "JSON" }).press("Control+End");
  await page.keyboard.type("}");
  await dialog.getByText("Save", { exact: true }).click();
  await expect(dialog.getByText("This text is no valid JSON yet.")).toBeVisible();
  await dialog.getByRole("textbox", { name: "JSON" }).press("Control+End");
  await page.keyboard.press("Backspace");
  await dialog.getByRole("tab", { name: "Form" }).click();
  await type(dialog, "Title", "Movement");
  await page.reload();
  await expect(field(dialog, "Title")).toHaveValue("Movement");
  await dialog.getByText("Save", { exact: true }).click();

  await tell(sandboxPort, { match: "updateLayout", status: 500 });
  await button(page, "Save").click();
  await expect(page.getByText("There was a problem saving.")).toBeVisible();
  await expect(button(page, "Edit Movement [Chart]")).toBeVisible();
  await button(page, "Save").click();
  await expect(page.getByText("There was a problem saving.")).toBeHidden();
  await page.reload();
  await expect(cells(row(page, 3)).last()).toHaveAccessibleName("Movement [Chart]");
  await expect(page.getByRole("slider", { name: "Movement" })).toHaveAttribute("aria-valuenow", "4");
  await page.getByRole("tab", { name: "History" }).click();
  await page.getByRole("tabpanel").getByRole("button").first().click();
  await expect(page.getByRole("textbox", { name: "JSON" })).toHaveValue(/"title": "Movement"/);
});
