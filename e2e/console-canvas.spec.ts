import { editCell, openRecord, startAdmin } from "./console";
import { button, clients } from "./people";
import { expect, test } from "./platform";

test.use({ viewport: clients[1]!.size, actionTimeout: 12_000 });

test("a page's cells are dropped, moved, resized and named, and outlive a refused save", async ({
  page,
  sandboxPort,
}) => {
  await startAdmin(page, sandboxPort, "layouts");
  await openRecord(page, "Diary", "Canvas");
  const row = (number: number) => page.getByRole("region", { name: `Row ${number}`, exact: true });
  const tile = (name: string) => page.locator(".canvas-tile", { hasText: name });
  await button(page, "row").click();
  await button(page, "row").click();
  const [first, second] = [row(3), row(4)];

  const drag = async (name: string, onto: typeof first) => {
    await page.locator(".draggable-item", { hasText: name }).first().hover();
    await page.mouse.down();
    const { x, y, width, height } = (await onto.boundingBox())!;
    await page.mouse.move(x + width / 2, y + height / 2, { steps: 10 });
    await page.mouse.up();
  };
  await drag("Switch", first);
  await editCell(page, "Boolean", (cell) => cell.getByLabel("Title").first().fill("Slept well"));
  await drag("Slept well", second);
  await expect(second.locator(".canvas-tile")).toHaveText(["Slept well [Boolean]"]);
  const width = page.getByRole("slider", { name: "Width of Slept well [Boolean]" });
  await width.press("ArrowLeft");
  await width.press("ArrowLeft");
  await expect(width).toHaveAttribute("aria-valuenow", "10");

  const refuse = { match: "updateLayout", status: 500 };
  await page.request.post(`http://localhost:${sandboxPort}/sandbox/faults`, { data: refuse });
  await button(page, "Save").click();
  await expect(page.getByText("There was a problem saving.")).toBeVisible();
  await expect(tile("Slept well")).toBeVisible();
  await button(page, "Save").click();
  await expect(button(page, "Save")).toBeHidden();
  await page.reload();
  await expect(width).toHaveAttribute("aria-valuenow", "10");
});
