import {
  button,
  clients,
  expectSignedIn,
  giveEmail,
  givePin,
  lookElsewhere,
  signIn,
  signOut,
  skipWizard,
} from "./people";
import { expect, latestPin, memberOrg, tell, test } from "./platform";

const member = "member@demo.test";

for (const { client, home, size, path } of clients) {
  test.describe(`signing in on the ${client}`, () => {
    test.use({ viewport: size, inShell: client === "phone" });

    test("a member corrects a wrong code, and asks for another one", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await giveEmail(page, member);
      await expect(page.getByText(member)).toBeVisible();
      await button(page, "Send code").click();
      await givePin(page, "000000");
      await expect(page.getByRole("heading", { name: "The code did not match" })).toBeVisible();

      const first = await latestPin(sandboxPort, member);
      await button(page, "Send again").click();
      await expect(page.getByRole("heading", { name: "Please enter the code" })).toBeVisible();
      await expect.poll(() => latestPin(sandboxPort, member)).not.toBe(first);
      const pin = await latestPin(sandboxPort, member);
      await lookElsewhere(page);
      await page
        .getByRole("textbox", { name: "Please enter the code" })
        .fill(`${pin.slice(0, 3)} ${pin.slice(3)}`);
      await page.keyboard.press("Enter");
      await expectSignedIn(page);
    });

    test("somebody new creates an account", async ({ page, sandboxPort }) => {
      const email = `new.${client}@demo.test`;
      await page.goto(home);
      await giveEmail(page, email);
      await page.getByRole("textbox", { name: "First name" }).fill("Ann");
      await page.getByRole("textbox", { name: "Last name" }).fill("Lee");
      const mobile = page.getByRole("textbox", { name: "Your mobile" });
      await mobile.fill("0171 5550100");
      await page.keyboard.press("Enter");
      await expect(page.getByRole("alert")).toHaveText(/^Please enter the whole number/);
      // Its first digits are the Netherlands' code, too.
      await mobile.fill("(31) 98765-4321");
      await button(page, "Next").click();
      await expect(page.getByText("Mobile country: Netherlands")).toBeVisible();
      if (client === "phone") await page.evaluate(() => document.dispatchEvent(new Event("backbutton")));
      else await page.getByText("Go back and fix any errors.").click();
      await page.getByRole("combobox", { name: "Country" }).selectOption("BR");
      await expect(mobile).toHaveValue("(31) 98765-4321");
      await button(page, "Next").click();
      await expect(page.getByText("Mobile country: Brazil")).toBeVisible();
      await tell(sandboxPort, { match: "createUser", status: 500 });
      await page.keyboard.press("Enter");
      await expect(page.getByRole("alert")).toContainText("problem saving");
      await expect(page.getByText("Ann Lee")).toBeVisible();
      await button(page, "Next").click();
      await expect(page.getByRole("heading", { name: "successfully registered" })).toBeVisible();
      await page.keyboard.press("Enter");
      await expect(page.getByRole("heading", { name: "Please enter the code" })).toBeVisible();
      await tell(sandboxPort, { match: "checkPinCode", status: 500 });
      await givePin(page, await latestPin(sandboxPort, email));
      await button(page, "Retry").click();
      await givePin(page, await latestPin(sandboxPort, email));
      await expectSignedIn(page);
    });

    test("a member without a mobile number may do without", async ({ page, sandboxPort }) => {
      const email = "nomobile@demo.test";
      await page.goto(home);
      await giveEmail(page, email);
      await page.getByRole("textbox", { name: "Mobile phone" }).fill("0171");
      await button(page, "Skip entering mobile; use email for authentication").click();
      await button(page, "Send code").click();
      await expect(page.getByRole("heading", { name: "Please enter the code" })).toBeVisible();
      await givePin(page, await latestPin(sandboxPort, email));
      await expectSignedIn(page);
    });

    test("a blocked person is told so and can start over", async ({ page }) => {
      await page.goto(home);
      await giveEmail(page, "blocked@demo.test");
      await expect(page.getByRole("alert")).toContainText("can't sign in here");
      await button(page, "Start over.").click();
      await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
    });

    test("the address is kept through a reload, also while the server is away", async ({
      page,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, member);
      await page.goto(path("/about"));
      await page.reload();
      await expect(page.getByRole("heading", { name: "Carvoni" })).toBeVisible();

      await page.route("**/user/graphql", (route) => route.abort());
      await page.reload();
      await expect(page.getByRole("alert")).toContainText("Network not available");
      await page.unroute("**/user/graphql");
      await button(page, "Retry").click();
      await expect(page.getByRole("heading", { name: "Carvoni" })).toBeVisible();
    });

    test("a stored sign-in that the server refuses leads to the e-mail form", async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, member);
      sandbox.reset();
      await page.reload();
      await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
    });

    test("the next person finds nothing of the one who signed out", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await signIn(page, sandboxPort, "admin@demo.test");
      await button(page, "Menu").click();
      await expect(page.getByRole("heading", { name: "Your orgs" })).toBeVisible();
      await page.keyboard.press("Escape");
      // Nobody waits for the server to end the session.
      await tell(sandboxPort, { match: "DELETE /session", delay: 60_000 });
      await signOut(page);
      await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
      await page.goBack();
      await expect(page).toHaveURL(/\/login$/);

      await signIn(page, sandboxPort, member);
      await button(page, "Menu").click();
      await expect(page.getByRole("link", { name: "Logout" })).toBeVisible();
      await expect(page.getByRole("heading", { name: "Your orgs" })).toBeHidden();
    });

    test("a link with a code signs in once", async ({ page, sandboxPort }) => {
      await page.goto(home);
      await giveEmail(page, member);
      await button(page, "Send code").click();
      await expect(page.getByRole("heading", { name: "Please enter the code" })).toBeVisible();
      await skipWizard(page);
      const link = path(`/session/${member}/${await latestPin(sandboxPort, member)}`);
      await page.goto("about:blank");
      await page.goto(link.replace(member, "Member@demo.test"));
      await expectSignedIn(page);

      await page.goto("about:blank");
      await page.goto(link);
      await expectSignedIn(page);
      await page.evaluate(() => localStorage.clear());
      await page.goto("about:blank");
      await page.goto(link);
      await expect(page.getByRole("alert")).toContainText("This link doesn't work any more");
      expect(page.url()).not.toContain("session");
    });
  });
}

test.describe("two people on one phone", () => {
  test.use({ viewport: clients[0]!.size, inShell: true });

  for (const { cut, fault } of [
    { cut: "before the device is taken from them", fault: { match: "registerDevice", drop: true } },
    { cut: "before the platform's word on that", fault: { match: "registerDevice", lose: true } },
    { cut: "before their session ends", fault: { match: "DELETE /session", drop: true } },
  ]) {
    test(`share nothing when the line is cut at a sign-out ${cut}`, async ({
      page,
      sandbox,
      sandboxPort,
    }) => {
      const { devices, signInTokens, people } = sandbox.platform;
      const nameOf = (id: string) => people.get(id)!.email;
      const receivers = () =>
        [...devices.values()]
          .filter(({ deviceToken }) => deviceToken === "this phone")
          .map(({ personId }) => nameOf(personId));
      await page.goto("/phone/");
      await signIn(page, sandboxPort, member);
      await expect.poll(receivers).toEqual([member]);

      await tell(sandboxPort, fault);
      await signOut(page);
      await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
      const { id } = memberOrg(sandbox);
      const notice = { channel_uid: "C1", channel_type: "group", org_uid: id };
      await page.evaluate((about) => window.phone.tapNotice(about), notice);
      expect(await page.evaluate(() => window.phone.badge)).toBe(0);

      await signIn(page, sandboxPort, "trainer@demo.test");
      expect(page.url()).not.toContain("/chat/");
      await expect.poll(receivers).toEqual(["trainer@demo.test"]);
      await expect
        .poll(() => [...signInTokens.values()].map(({ personId }) => nameOf(personId)))
        .toEqual(["trainer@demo.test"]);
    });
  }
});

test.describe("a notification that starts the phone client", () => {
  test.use({ inShell: true });

  test("opens its channel in its org", async ({ page, sandbox, sandboxPort }) => {
    const { id } = sandbox.platform.orgs.find(({ name }) => name === "Harbour Leadership Academy")!;
    await page.goto("/phone/");
    await signIn(page, sandboxPort, "admin@demo.test");
    expect(page.url()).not.toContain(id);
    const notice = { channel_uid: "C1", channel_type: "group", org_uid: id };
    await page.evaluate((about) => window.phone.startFromNotice(about), notice);
    await page.reload();
    await expect(page).toHaveURL(new RegExp(`${id}/chat/C1$`));
    await button(page, "Back").click();
    await expect(page.getByRole("banner").getByText("Harbour Leadership Academy")).toBeVisible();
  });
});

test("what is typed stays when the phone tells its language, also one that is read from the right", async ({
  page,
}) => {
  await page.addInitScript(() => {
    const globalization = {
      getPreferredLanguage: (tell: (language: object) => void) => tell({ value: "ar" }),
    };
    Object.assign(window, { cordova: {} });
    Object.assign(navigator, { globalization });
  });
  await page.goto("/phone/");
  await page.getByRole("textbox", { name: "Your email" }).fill(member);
  await page.evaluate(() => document.dispatchEvent(new Event("deviceready")));
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");
  await expect(page.getByRole("textbox")).toHaveValue(member);
});

test("a full device says why people have to sign in again, and keeps them signed in once it has room", async ({
  page,
  context,
  sandboxPort,
}) => {
  await page.goto("/phone/");
  await skipWizard(page);
  await page.evaluate(() => {
    for (let size = 2 ** 22; size >= 1; size = Math.floor(size / 2)) {
      try {
        localStorage.setItem(`other app ${size}`, "x".repeat(size));
      } catch {
        // A smaller item may fit.
      }
    }
  });
  await page.reload();
  await expect(page.getByRole("alert")).toContainText("stores nothing more");
  await signIn(page, sandboxPort, member);
  await page.reload();
  await expectSignedIn(page);

  const next = await context.newPage();
  await next.goto("/phone/");
  await expect(next.getByRole("alert")).toContainText("stores nothing more");
  await expect(next.getByRole("textbox", { name: "Your email" })).toBeVisible();
  await next.close();

  await page.evaluate(() => {
    for (const name of Object.keys(localStorage))
      if (name.startsWith("other app")) localStorage.removeItem(name);
  });
  // What is stored next takes the rest along.
  await page.goto("/phone/#/about");
  await page.reload();
  await expectSignedIn(page);
  const last = await context.newPage();
  await last.goto("/phone/");
  await expectSignedIn(last);
});
