import { clients, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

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
