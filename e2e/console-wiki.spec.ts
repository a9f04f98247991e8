import { field, save, startAdmin, startBeside } from "./console";
import { followMenu } from "./people";
import { expect, tell, test } from "./platform";

test("a wiki page keeps its text from tab to tab and through a refused save, and members read it", async ({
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
  await page.keyboard.type(" Drink two litres a day.");

  await page.getByRole("tab", { name: "Edit" }).click();
  await field(page, "Name").fill("Notes for every day");
  await tell(sandboxPort, { match: "updatePage", status: 500 });
  await page.keyboard.press("Control+s");
  await expect(page.getByText("There was a problem saving. Please try again.")).toBeVisible();
  await page.getByRole("tab", { name: "Content" }).click();
  await expect(text).toContainText("Drink two litres a day.");
  await save(page);

  const member = await startBeside(browser, sandboxPort);
  await followMenu(member, "Notebooks");
  await member.getByRole("link", { name: "Notes for every day" }).click();
  await expect(member.getByText("Everything worth reading twice. Drink two litres a day.")).toBeVisible();
});
