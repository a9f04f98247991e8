import type { Page } from "@playwright/test";
import { billing, button, clients, followMenu, signIn } from "./people";
import { expect, tell, test } from "./platform";

async function openShop(page: Page, home: string, port: number) {
  await page.goto(home);
  await signIn(page, port, "member@demo.test");
  await followMenu(page, "Top up");
}

for (const { client, home, size } of clients) {
  test.describe(`purchases by card on the ${client}`, () => {
    test.use({ viewport: size, hasTouch: client === "phone" });

    test("a card is charged once, and nobody is told more than is known", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { purchases } = sandbox.platform;
      await openShop(page, home, sandboxPort);
      await button(page, "20 calls €10.00").click();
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
      await expect(page.getByText("may have been charged")).toBeVisible();
      await button(page, "OK").click();
      await button(page, "60 calls €25.00").click();
      await expect(page.getByRole("heading", { name: "Your card will be charged €25.00" })).toBeVisible();
      await expect(page.getByText("4242")).toBeVisible();

      const otherTab = await page.context().newPage();
      await otherTab.goto(page.url());
      await button(otherTab, "20 calls €10.00").waitFor();
      await tell(sandboxPort, { match: "doStripePurchase", delay: 3000 });
      await button(page, "Purchase").click();
      await expect(otherTab.getByText("Making purchase...")).toBeVisible();
      await expect(page.getByText("Thank you for your order")).toBeVisible();
      expect([...purchases.values()].map(({ amount }) => amount)).toEqual([10, 25]);
    });
  });
}

test.describe("purchases in the phone's store", () => {
  test.use({ viewport: clients[0]!.size, inShell: true });

  test("are credited once, also when the store approves them while the client is closed", async ({
    page,
    sandbox,
    sandboxPort,
  }) => {
    const credited = () => [...sandbox.platform.purchases.values()].map(({ amount }) => amount);
    await openShop(page, "/phone/", sandboxPort);
    const buy = async () => {
      await button(page, "Top up €4.00").click();
      await button(page, "Purchase").click();
      await expect(page.getByText("Making purchase...")).toBeVisible();
    };
    await buy();
    await tell(sandboxPort, { match: "doInAppPurchase", lose: true });
    await page.goto("/phone/#/about");
    await page.reload();
    await expect(page.getByText("Thank you for your order")).toBeVisible();
    expect(credited()).toEqual([4]);

    await followMenu(page, "Top up");
    await buy();
    await expect.poll(credited).toEqual([4, 4]);
  });

  test("are paid once, though the store fails at each step", async ({ page, sandbox, sandboxPort }) => {
    await page.clock.install();
    await openShop(page, "/phone/", sandboxPort);
    const product = button(page, "Top up €4.00");
    const failStore = () => page.evaluate(() => window.phone.failStore("Failed to load products"));
    const order = async (outcome: Window["phone"]["orders"]) => {
      await page.evaluate((chosen) => Object.assign(window.phone, { orders: chosen }), outcome);
      await product.click();
      await failStore();
      await button(page, "Purchase").click();
    };
    await product.waitFor();
    await failStore();
    await order("refused");
    await expect(page.getByText("Error making purchase")).toBeVisible();

    await order("waiting");
    await expect(page.getByText("Making purchase...")).toBeVisible();
    await failStore();
    await expect(page.getByText("Making purchase...")).toBeVisible();
    await expect(product).toBeDisabled();
    await page.clock.fastForward(180_000);
    await product.click();
    await expect(page.getByRole("alert")).toContainText("you may pay twice");
    await button(page, "Cancel").click();

    await page.reload();
    await failStore();
    await expect(page.getByText("Thank you for your order")).toBeVisible();
    await expect(product).toBeEnabled();
    expect([...sandbox.platform.purchases.values()].map(({ amount }) => amount)).toEqual([4]);
  });
});
