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
  await page.getByRole("link", { name: withWhom }).first().click();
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

/** The controls step aside while nobody moves, and take no press before they can be seen again. */
async function control(page: Page, name: string) {
  await button(page, name).hover();
  await expect(page.locator(".video-controls")).toHaveCSS("opacity", "1");
  await button(page, name).click();
}

test("two people meet from a chat, lose their lines, and nobody is filmed after they have left", async ({
  browser,
  sandboxPort,
}) => {
  // Pictures that move and are sent take a busy machine long.
  test.slow();
  const phone = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage();
  await phone.goto("/phone/");
  await signIn(phone, sandboxPort, "member@demo.test");
  await phone.getByRole("banner").getByRole("tab", { name: "Chat" }).click();
  await phone.getByRole("link", { name: "Tomás Rivera" }).first().click();
  await button(phone, "Attach").click();
  await button(phone, "Start meeting").click();
  await phone.getByRole("textbox", { name: "Meeting title" }).fill("Weekly call");
  await button(phone, "Start").click();
  await expect(phone.getByRole("link", { name: "Join meeting" })).toBeVisible();
  await phone.context().close();

  const member = await openTalk(browser, sandboxPort, "member@demo.test", "Tomás Rivera");
  const coach = await openTalk(browser, sandboxPort, "trainer@demo.test", "Mia Berger");
  for (const page of [member, coach]) {
    await page.getByRole("link", { name: "Join meeting" }).click();
    await button(page, "Join Room").click();
  }
  await expect(member.getByRole("heading", { level: 1, name: "Weekly call" })).toBeVisible();
  // The other one stands in the rail and in the main view.
  for (const page of [member, coach]) await expectPictures(page, { others: 2, own: 1 });
  const tile = member.getByRole("button", { name: /Tomás Rivera/ });

  await control(coach, "Share Screen");
  await expect(tile.getByRole("img", { name: "Shares the screen" })).toBeVisible();
  const widthInMain = () =>
    member.locator(".video-featured video").evaluate((video: HTMLVideoElement) => video.videoWidth);
  await expect.poll(widthInMain).toBeGreaterThan(1280);
  await control(coach, "Stop Sharing Screen");
  await control(coach, "Mute Video");
  await expect(tile.getByRole("img", { name: "Camera is off" })).toBeVisible();
  await expectPictures(member, { others: 0, own: 1 });

  await tell(sandboxPort, { socket: "close" });
  await expect(member.getByText("Reconnecting…")).toBeVisible();
  await expect(member.getByText("Reconnecting…")).toBeHidden();
  await control(coach, "Unmute Video");
  await expectPictures(member, { others: 2, own: 1 });

  const tracks = await coach.evaluateHandle(() =>
    [...document.querySelectorAll("video")].flatMap(({ srcObject }) =>
      (srcObject as MediaStream).getTracks(),
    ),
  );
  const question = coach.getByRole("alertdialog").filter({ hasText: "Are you sure?" });
  await coach.getByRole("banner").getByRole("tab", { name: "Stream" }).click();
  await question.getByRole("button", { name: "Cancel" }).click();
  await expect(question).toBeHidden();
  await expectPictures(coach, { others: 2, own: 1 });
  await coach.goBack();
  await question.getByRole("button", { name: "End Call" }).click();
  await expect(coach.getByRole("link", { name: "Join meeting" })).toBeVisible();
  expect(await tracks.evaluate((all) => all.map(({ readyState }) => readyState))).not.toContain("live");
  await expect(tile).toBeHidden();
  // Whoever is alone leaves without a question.
  await member.goBack();
  await expect(member.getByRole("link", { name: "Join meeting" })).toBeVisible();
});
