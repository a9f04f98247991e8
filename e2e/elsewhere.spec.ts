import { randomUUID } from "node:crypto";
import type { Browser } from "@playwright/test";
import { button, followMenu, signIn } from "./people";
import { expect, test } from "./platform";

/** Somebody in a browser of their own, with its language and place. */
async function come(browser: Browser, port: number, email: string, language: string, timezoneId: string) {
  const page = await (await browser.newContext({ locale: language, timezoneId })).newPage();
  await page.goto("http://localhost:8080/");
  await signIn(page, port, email);
  await page.evaluate((code) => localStorage.setItem("local-locale", code), language);
  await page.reload();
  return page;
}

test("a post from tomorrow and a German's 1.200 minutes mean the same on the other side of the world", async ({
  browser,
  sandboxPort,
}) => {
  // Between these two places it is never the same day.
  const member = await come(browser, sandboxPort, "member@demo.test", "de", "Pacific/Kiritimati");
  const editor = member.getByRole("dialog");
  const write = async (kind: string, fill: () => Promise<void>) => {
    await button(member, "Neu").click();
    await member.getByRole("menuitem", { name: kind }).click();
    await fill();
    await button(member, "Absenden").click();
    await expect(editor).toBeHidden();
  };
  await write("Log a workout", async () => {
    await editor.getByRole("combobox", { name: "Activity" }).fill("Swim");
    await member.getByRole("option", { name: "Swimming" }).click();
    await editor.getByRole("textbox", { name: "Minutes" }).fill("1.200");
  });
  await write("New post", () => editor.getByRole("textbox").first().fill("Good morning from tomorrow"));

  const coach = await come(browser, sandboxPort, "trainer@demo.test", "en", "Pacific/Pago_Pago");
  await expect(coach.getByRole("article").first()).toContainText("Good morning from tomorrow");
  await coach.getByRole("button", { name: "Open profile, Mia Berger" }).first().click();
  await coach.getByRole("dialog").getByText("Swimming").first().click();
  await expect(coach.getByRole("row", { name: "Minutes 1200" })).toBeVisible();
});

test("a coach in Auckland finds today's call on the phone that is still yesterday's in Honolulu", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const { orgs, personByEmail } = sandbox.platform;
  const idOf = (email: string) => personByEmail.call(sandbox.platform, email)!.id;
  const [coach, member] = [idOf("trainer@demo.test"), idOf("member@demo.test")];
  const { dispatches } = orgs.find(({ members }) => members.has(coach) && members.has(member))!;
  const start = new Date();
  const like = dispatches.between(undefined, undefined).find(({ userId }) => userId === member)!;
  const at = start.toISOString();
  dispatches.add({
    ...like,
    id: randomUUID(),
    when: new Intl.DateTimeFormat("en-CA", { timeZone: "Pacific/Honolulu" }).format(start),
    startTime: at,
    endTime: new Date(start.getTime() + 1_800_000).toISOString(),
    body: "Call from Hawaii",
    actions: [
      { event: "participant", userId: coach, payload: "yes", createdAt: at, updatedAt: at },
    ] as unknown as typeof like.actions,
  });
  const page = await come(browser, sandboxPort, "trainer@demo.test", "en", "Pacific/Auckland");
  await followMenu(page, "My calls");
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(page.locator(".agenda-row", { hasText: "Call from Hawaii" })).toHaveCount(1);
});
