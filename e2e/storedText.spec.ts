import { idOf, xorIds } from "../sandbox/ids";
import { clients, signIn } from "./people";
import { expect, memberOrg, test } from "./platform";

const link = (look: string, text = "Sign in again") => `<a href="//evil.test" ${look}>${text}</a>`;

/**
 * Each would lie over the screen, or a good part of it, if it might. Cards show 128 letters of a comment. A text of
 * one letter would slip between the places that are touched.
 */
const covers = [
  link('style="position:fixed;inset:0;background:red;z-index:9999"'),
  link('class="position-fixed top-0 start-0 vw-100 vh-100"'),
  link('style="display:block;margin:-999px;padding:999px"'),
  `${"<h1><b>".repeat(9)}${link("", "Go")}`,
  `<div class="row g-5">${link('class="d-block w-100 p-5"', "Go")}</div>`,
  link("", "<img src=/x.png width=999 height=999>"),
  `<svg overflow=visible>${link("", "<rect x=-999 y=-999 width=9999 height=9999 />")}`,
  `${link("", "Go")}<audio autoplay loop src=/static/audio/sound-gong.mp3></audio><table height=99999>`,
  `${link("", "Go")}${"<hr style=margin:160px>".repeat(4)}`,
];

/** Whether such a link can be touched in its own text, and at how many places outside of it. */
function countPlaces() {
  const places = { own: false, outside: 0 };
  for (let x = 5; x < window.innerWidth; x += 10) {
    for (let y = 5; y < window.innerHeight; y += 5) {
      let text = document.elementFromPoint(x, y)?.closest('[href="//evil.test"]')?.closest(".stored-html");
      if (!text) continue;
      while (getComputedStyle(text).display === "inline") text = text.parentElement!;
      const { left, right, top, bottom } = text.getBoundingClientRect();
      // Letters may reach a little out of their line.
      const isOwn = x > left - 5 && x < right + 5 && y > top - 5 && y < bottom + 5;
      if (isOwn) places.own = true;
      else places.outside++;
    }
  }
  return places;
}

for (const { client, home, size, path } of clients) {
  test(`no text of others lies over the ${client}`, async ({ page, sandbox, sandboxPort }) => {
    const { id: orgId, dispatches, members } = memberOrg(sandbox);
    const [userId = ""] = members.keys();
    const cover = (count: number) => covers[count % covers.length]!;
    for (const [count, dispatch] of dispatches.between(undefined, undefined).entries()) {
      const { createdAt, updatedAt } = dispatch;
      dispatch.body = cover(count);
      dispatch.comments = covers.map((text, id) => ({
        id: `${count}-${id}`,
        userId,
        text,
        createdAt,
        updatedAt,
      }));
    }
    for (const { messages } of sandbox.platform.channels.values()) {
      for (const [count, message] of messages.entries()) message.body = cover(count);
    }
    await page.setViewportSize(size);
    await page.goto(home);
    await signIn(page, sandboxPort, "member@demo.test");
    const open = (place: string) => page.getByRole("banner").getByRole("tab", { name: place }).click();
    await open("Chat");
    await expect(page.locator(".channel-item").getByText("Sign in again").first()).toBeVisible();
    await expect(page.locator('.channel-item :is([href="//evil.test"], img[src="/x.png"])')).toHaveCount(0);
    for (const place of ["Calendar", "Stream"]) {
      await open(place);
      await expect.poll(() => page.evaluate(countPlaces), place).toEqual({ own: true, outside: 0 });
    }
    const tallest = page
      .locator(".dispatch-body .stored-html")
      .evaluateAll((all) => Math.max(...all.map(({ clientHeight }) => clientHeight)));
    expect(await tallest).toBeLessThan(700);
    expect(await page.locator("audio[autoplay], audio[loop]").count()).toBe(0);
    const heights = page
      .locator("span.stored-html img")
      .evaluateAll((all) => all.map((image) => image.clientHeight));
    expect(Math.max(...(await heights))).toBeLessThan(40);
    const direct = xorIds(idOf("member@demo.test"), idOf("trainer@demo.test"));
    await page.goto(path(`/${orgId}/chat/${direct}`));
    await expect.poll(() => page.evaluate(countPlaces), "a chat").toEqual({ own: true, outside: 0 });
  });
}
