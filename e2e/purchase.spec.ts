import type { Page } from "@playwright/test";
import { button, clients, followMenu, signIn } from "./people";
import { expect, tell, test } from "./platform";

const billing = [
  "Billing name",
  "Address",
  "Suite or street number",
  "City",
  "State/Province",
  "Country",
  "Post code",
];

async function openShop(page: Page, home: string, port: number) {
  await page.goto(home);
  await signIn(page, port, "member@demo.test");
  await followMenu(page, "Top up");
}

for (const { client, home, size } of clients) {
  test.describe(`purchases on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone" });

    test("a card is charged once, and nobody is told more than is known", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { purchases } = sandbox.platform;
      await openShop(page, home, sandboxPort);
      await button(page, "€10").click();
      const number = page.getByRole("textbox", { name: "Card number" });
      await number.fill("4000 0000 0000 0002");
      for (const field of billing) await page.getByRole("textbox", { name: field }).fill("Some text");
      await button(page, "Next").click();
      await expect(page.getByText("Your card was declined.")).toBeVisible();
      await number.fill("4242 4242 4242 4242");
      await button(page, "Retry").click();

      await tell(sandboxPort, { match: "doStripePurchase", lose: true });
      await button(page, "Purchase").dblclick();
      await expect(page.getByText("may have been charged")).toBeVisible();
      await expect(page.getByText("Thank you for your order")).toBeHidden();
      expect(purchases.size).toBe(1);

      await page.reload();
      await button(page, "€25").click();
      await expect(page.getByText("4242")).toBeVisible();
      await button(page, "Purchase").click();
      await expect(page.getByText("Thank you for your order")).toBeVisible();
      expect([...purchases.values()].map(({ amount }) => amount)).toEqual([10, 25]);
    });

    test("what the store took is shown as bought only once it is recorded", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      await openShop(page, home, sandboxPort);
      await tell(sandboxPort, { match: "doInAppPurchase", status: 500 });
      const buy = async () => {
        await button(page, "$4").click();
        await button(page, "Purchase").click();
      };
      await buy();
      await expect(page.getByText("Error making purchase")).toBeVisible();
      await page.reload();
      await buy();
      await expect(page.getByText("Thank you for your order")).toBeVisible();
      expect([...sandbox.platform.purchases.values()].map(({ amount }) => amount)).toEqual([4]);
    });
  });
}
