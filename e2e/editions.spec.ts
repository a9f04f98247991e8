import { readFileSync } from "node:fs";
import { devices, type Page } from "@playwright/test";
import { button, signIn, skipWizard } from "./people";
import { expect, hostedEditions, latestPin, test } from "./platform";

const member = "member@demo.test";
const ofPhone = "carvoni rostiva tellfeld quenmoor bramsey vantor skellin ulvasa".split(" ");

/** Its own login provider leads back with a link that the platform made. */
async function playProvider(page: Page, port: number): Promise<void> {
  await page.route("**/oauth/authorize?**", async (route) => {
    const query = `mutation { sendPinCode(email: "${member}", sendVia: Both) }`;
    await fetch(`http://127.0.0.1:${port}/user/graphql`, { method: "POST", body: JSON.stringify({ query }) });
    const location = `/session/${member}/${await latestPin(port, member)}`;
    await route.fulfill({ status: 302, headers: { location } });
  });
}

// Under its own name a headless Chromium would have its session in cookies, which another host doesn't get.
test.use({ userAgent: devices["Desktop Chrome"].userAgent });

for (const edition of [...hostedEditions, ...ofPhone]) {
  test(`a member of ${edition} signs in and writes a post`, async ({ page, sandboxPort }) => {
    await page.addInitScript(() => localStorage.setItem("local-locale", "en"));
    // One phone build is for one edition, which its code names.
    await page.route("**/phone/assets/client-*.js", async (route) => {
      const script = readFileSync(`dist${new URL(route.request().url()).pathname}`, "utf8");
      const body = script.replace(/(BRAND:.)carvoni/, `$1${edition}`);
      await route.fulfill({ contentType: "text/javascript", body });
    });
    await page.goto(ofPhone.includes(edition) ? "/phone/" : `http://${edition}.example/`);
    await expect(page.locator(`img[src*="/logo/${edition}/"]`).first()).toBeVisible();
    if (edition === "dravik") {
      await playProvider(page, sandboxPort);
      await skipWizard(page);
      await button(page, "Login with Dravik id").click();
      await button(page, "Menu").waitFor();
    } else await signIn(page, sandboxPort, member);

    await button(page, "New").click();
    await page.getByRole("menuitem", { name: "New post" }).click();
    await page.getByRole("dialog").getByRole("textbox").first().fill("Good morning");
    await button(page, "Submit").click();
    await expect(page.getByRole("article").filter({ hasText: "Good morning" })).toBeVisible();
  });
}
