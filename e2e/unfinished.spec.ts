import type { BrowserContext } from "@playwright/test";
import { button, clients, expectSignedIn, followMenu, giveEmail, signIn } from "./people";
import { expect, latestPin, tell, test } from "./platform";

const member = "member@demo.test";
const trainer = "trainer@demo.test";

for (const { client, home, size, path } of clients) {
  test.describe(`on the ${client} client`, () => {
    test.use({ viewport: size });

    const openChat = async (context: BrowserContext) => {
      const page = await context.newPage();
      await page.goto(path("/about"));
      const org = await page.evaluate(() => localStorage.getItem("local-orgId"));
      await page.goto(path(`/${org}/${client === "phone" ? "channels" : "chat"}`));
      await page.getByText("Tomás Rivera").first().click();
      return { page, field: page.locator(".chat-entry").getByRole("textbox") };
    };

    test("a message that was sent in one window is no draft in the other", async ({
      context,
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, member);
      const [one, other] = [await openChat(context), await openChat(context)];
      await one.field.fill("Half a thought");
      await expect(other.field).toHaveValue("Half a thought");
      await other.field.fill("A whole thought");
      await expect(one.field).toHaveValue("A whole thought");
      await button(other.page, "Send").click();
      await expect(one.field).toHaveValue("");
      await one.page.reload();
      await expect(one.field).toHaveValue("");
    });

    test("what is begun in one organisation is neither open nor kept in the other", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      await tell(sandboxPort, { match: "shortcut:", delay: 3000 });
      await followMenu(page, "Harbour Leadership Academy");
      await expect(page).toHaveURL(/\/start$/);
      await expect(page.getByRole("banner").getByText("Willow Health Coaching")).toBeVisible();
      await expect(button(page, "New")).toBeHidden();
      const comeTo = async (org: string) => {
        await expect(page.getByRole("banner").getByText(org)).toBeVisible();
        // The org's first screen closes what was opened on the way to it.
        await expect(page).not.toHaveURL(/\/start$/);
      };
      const begin = async (shortcut: string) => {
        await button(page, "New").click();
        await page.getByRole("menuitem", { name: shortcut }).click();
        return page.getByRole("dialog").getByRole("textbox").first();
      };
      for (const shortcut of ["New post", "First visit"]) {
        await comeTo("Harbour Leadership Academy");
        const text = await begin(shortcut);
        await text.fill("Only for Harbour");
        await page.goBack();
        await comeTo("Willow Health Coaching");
        await expect(page.getByRole("dialog")).toHaveCount(0);
        await begin(shortcut);
        await expect(text).toHaveValue("");
        await page.goForward();
        await comeTo("Harbour Leadership Academy");
        await begin(shortcut);
        await expect(text).toHaveValue("Only for Harbour");
        await page.reload();
      }
    });

    test("somebody else's link takes no signed-in person's place before they agree", async ({
      browser,
      context,
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, member);
      const chat = await openChat(context);
      await chat.field.fill("For my coach only");

      const sender = await browser.newPage();
      await sender.goto(`http://localhost:8080${home}`);
      await giveEmail(sender, trainer);
      await button(sender, "Send code").click();
      await expect(sender.getByRole("heading", { name: "Please enter the code" })).toBeVisible();
      const link = path(`/session/${trainer}/${await latestPin(sandboxPort, trainer)}`);

      const follow = async (answer: string) => {
        await page.goto("about:blank");
        await page.goto(link);
        const question = page.getByRole("dialog", { name: `Sign in as ${trainer}?` });
        await expect(question).toContainText(`${member} would be signed out`);
        await expect(question).toContainText("For my coach only");
        await button(page, answer).click();
      };
      await follow("Cancel");
      await expectSignedIn(page);
      await expect(chat.field).toHaveValue("For my coach only");

      await follow("Sign in");
      await expect(chat.field).toBeHidden();
      const stored = async () => JSON.stringify(await context.storageState());
      await expect.poll(stored).toContain(trainer);
      expect(await stored()).not.toContain("For my coach only");
    });
  });
}
