import type { Browser, Page } from "@playwright/test";
import { button, signIn } from "./people";
import { expect, tell, test } from "./platform";

/** Somebody at a laptop, with the talk of the member and their coach open. */
async function openTalk(browser: Browser, port: number, email: string, withWhom: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 } });
  const page = await context.newPage();
  await page.goto("/");
  await signIn(page, port, email);
  await page.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await page.getByText(withWhom).first().click();
  return page;
}

/** Pictures that move, by the side of the mirror: the others' and one's own. */
async function expectPictures(page: Page, { others, own }: { others: number; own: number }) {
  const playing = (selector: string) =>
    page
      .locator(selector)
      .evaluateAll(
        (videos) =>
          (videos as HTMLVideoElement[]).filter(({ videoWidth, paused }) => videoWidth && !paused).length,
      );
  await expect.poll(() => playing("video:not(.mirrored)")).toBe(others);
  await expect.poll(() => playing("video.mirrored")).toBe(own);
}

test("two people meet from a chat, lose their lines, and nobody is filmed after they have left", async ({
  browser,
  sandboxPort,
}) => {
  const phone = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage();
  await phone.goto("/phone/");
  await signIn(phone, sandboxPort, "member@demo.test");
  await phone.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await phone.getByText("Tomás Rivera").first().click();
  await button(phone, "Attach").click();
  await button(phone, "Start meeting").click();
  await phone.getByRole("textbox", { name: "Meeting title" }).fill("Weekly call");
  await button(phone, "Start").click();
  await expect(phone.getByRole("link", { name: "Join meeting" })).toBeVisible();

  const member = await openTalk(browser, sandboxPort, "member@demo.test", "Tomás Rivera");
  const coach = await openTalk(browser, sandboxPort, "trainer@demo.test", "Mia Berger");
  for (const page of [member, coach]) {
    await page.getByRole("link", { name: "Join meeting" }).click();
    await button(page, "Join Room").click();
  }
  // The other one stands in the rail and in the main view.
  for (const page of [member, coach]) await expectPictures(page, { others: 2, own: 1 });
  const tile = member.getByRole("button", { name: /Tomás Rivera/ });

  await button(coach, "Share Screen").click();
  await expect(tile.getByRole("img", { name: "Shares the screen" })).toBeVisible();
  await button(coach, "Stop Sharing Screen").click();
  await button(coach, "Mute Video").click();
  await expect(tile.getByRole("img", { name: "Camera is off" })).toBeVisible();
  await expectPictures(member, { others: 0, own: 1 });

  await tell(sandboxPort, { socket: "close" });
  await expect(member.getByText("Reconnecting…")).toBeVisible();
  await expect(member.getByText("Reconnecting…")).toBeHidden();
  await button(coach, "Unmute Video").click();
  await expectPictures(member, { others: 2, own: 1 });

  const tracks = await coach.evaluateHandle(() =>
    [...document.querySelectorAll("video")].flatMap(({ srcObject }) =>
      (srcObject as MediaStream).getTracks(),
    ),
  );
  await coach.goBack();
  await expect(coach.getByRole("link", { name: "Join meeting" })).toBeVisible();
  expect(await tracks.evaluate((all) => all.map(({ readyState }) => readyState))).not.toContain("live");
  await expect(tile).toBeHidden();
});
