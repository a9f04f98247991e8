import type { Browser, Page } from "@playwright/test";
import { idOf, xorIds } from "../sandbox/ids";
import { button, clients, followMenu, signIn, signOut } from "./people";
import { expect, tell, test, waitForLists } from "./platform";
import { playShell } from "./shell";

const willow = idOf("willow");
/** `MESSAGES=500` takes minutes and finds what a hundred don't. */
const each = Number(process.env.MESSAGES ?? 100);
const [member, trainer] = [idOf("member@demo.test"), idOf("trainer@demo.test")];
const direct = xorIds(member, trainer);
const [phone, web] = clients as [(typeof clients)[0], (typeof clients)[0]];

const field = (page: Page) => page.getByRole("textbox", { name: "Message..." });
const newest = (page: Page) => page.locator(".chat-packet").last();

async function openChat(
  browser: Browser,
  port: number,
  client: typeof phone,
  email: string,
  channel = direct,
) {
  const context = await browser.newContext({ viewport: client.size, baseURL: "http://localhost:8080" });
  if (client === phone) await context.addInitScript(playShell);
  const page = await context.newPage();
  await page.goto(client.home);
  await signIn(page, port, email);
  await page.goto(client.path(`/${willow}/chat/${channel}`));
  await expect(newest(page)).toBeVisible();
  return page;
}

const write = async (page: Page, text: string) => {
  await field(page).fill(text);
  await button(page, "Send").dispatchEvent("click");
};

/** All that the conversation holds, oldest first, as somebody finds who scrolls back to its beginning. */
const readAll = (page: Page) =>
  page.evaluate(async () => {
    const scroller = document.querySelector(".chat-scroll")!;
    const rest = () => new Promise((resolve) => setTimeout(resolve, 50));
    const texts: string[] = [];
    const seen = new Set<Element>();
    scroller.scrollTop = 0;
    for (let still = 0; still < 10; ) {
      await rest();
      const rows = [...document.querySelectorAll(".chat-packet")].filter((row) => !seen.has(row));
      for (const row of rows) seen.add(row);
      texts.unshift(...rows.map((row) => row.querySelector(".speech-bubble")?.textContent?.trim() ?? ""));
      const before = scroller.scrollTop;
      scroller.scrollTop -= scroller.clientHeight;
      still = scroller.scrollTop === before ? still + 1 : 0;
    }
    return texts;
  });

test(`${each} messages each way arrive once and in order, while everything fails at times`, async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  test.setTimeout(600_000);
  const people = [
    { name: "member", page: await openChat(browser, sandboxPort, phone, "member@demo.test") },
    { name: "trainer", page: await openChat(browser, sandboxPort, web, "trainer@demo.test") },
  ];
  const channels = () => [...sandbox.platform.channels.values()];
  const others = () => channels().reduce((sum, { messages }) => sum + messages.length, 0);
  const stored = () => sandbox.platform.channels.get(direct)!.messages.map(({ body }) => body);
  const [before, elsewhere] = [stored().length, others() - stored().length];

  const faults = [
    { match: "POST /channel", lose: true },
    { socket: "close" },
    { match: "POST /channel", status: 500, times: 3 },
    { match: "POST /channel", drop: true },
    { match: '"packets"', status: 500 },
    { match: "POST /channel", delay: 1500, lose: true },
  ];
  let isWriting = true;
  const trouble = (async () => {
    for (let index = 0; isWriting; index++) {
      await tell(sandboxPort, faults[index % faults.length]!);
      await new Promise((resolve) => setTimeout(resolve, 2000));
    }
  })();
  await Promise.all(
    people.map(async ({ name, page }) => {
      for (let index = 0; index < each; index++) await write(page, `${name} ${index}`);
    }),
  );
  isWriting = false;
  await trouble;
  await tell(sandboxPort, { socket: "close" });

  await expect.poll(() => stored().length - before, { timeout: 300_000 }).toBe(2 * each);
  for (const { name } of people) {
    const own = stored().filter((text) => text.startsWith(`${name} `));
    expect(own).toEqual(Array.from({ length: each }, (_, index) => `${name} ${index}`));
  }
  expect(others() - stored().length).toBe(elsewhere);
  for (const { page } of people) {
    await expect(newest(page)).toContainText(stored().at(-1)!);
    await expect(page.getByText("Not sent yet")).toBeHidden();
    // What a gap of the connection left out follows within seconds.
    await expect(async () => {
      expect((await readAll(page)).slice(-2 * each)).toEqual(stored().slice(-2 * each));
    }).toPass();
  }
});

test("nothing moves what somebody reads", async ({ browser, sandbox, sandboxPort }) => {
  const channel = sandbox.platform.channels.get(direct)!;
  const picture = channel.messages.at(-1)!;
  channel.messages = Array.from({ length: 120 }, (_, index) => ({
    ...(index % 7 ? channel.messages[0]! : picture),
    id: idOf(`old ${index}`),
    body: index % 7 ? `Old ${index}${" and on".repeat((index * 13) % 90)}` : "",
    createdAt: new Date(Date.now() - (200 - index) * 60_000).toISOString(),
  }));
  const reader = await openChat(browser, sandboxPort, phone, "member@demo.test");
  const writer = await openChat(browser, sandboxPort, web, "trainer@demo.test");
  await reader.mouse.move(200, 400);
  await reader.mouse.wheel(0, -1500);
  await reader.waitForTimeout(1000);
  const topOfFirst = () =>
    reader.evaluate(() => {
      const edge = document.querySelector(".chat-scroll")!.getBoundingClientRect().top;
      const row = [...document.querySelectorAll(".chat-packet")].find(
        (each) => each.getBoundingClientRect().bottom > edge + 1,
      )!;
      return `${row.textContent?.slice(0, 12)} at ${Math.round(row.getBoundingClientRect().top)}`;
    });
  const place = await topOfFirst();
  await write(writer, `A new one${" of many words".repeat(30)}`);
  await expect(newest(reader)).toContainText("A new one");
  expect(await topOfFirst()).toBe(place);
  // The keyboard takes half of the screen.
  await reader.setViewportSize({ width: 390, height: 420 });
  await expect.poll(topOfFirst).toBe(place);

  // Whoever writes sees it, and the answers to it.
  await write(reader, "I was reading");
  await expect(newest(reader)).toBeInViewport({ ratio: 1 });
  await write(writer, `An answer${" of many words".repeat(9)}`);
  await expect(newest(reader)).toContainText("An answer");
  await expect(newest(reader)).toBeInViewport({ ratio: 0.9 });
  await reader.setViewportSize({ width: 390, height: 844 });
  await expect(newest(reader)).toBeInViewport({ ratio: 0.9 });

  // The app beside it on a tablet is closed: the longer lines leave less to scroll.
  const first = reader.getByText("Old 1 and on");
  await expect(async () => {
    await reader.mouse.wheel(0, -5000);
    await expect(first).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [100] });
  await reader.setViewportSize({ width: 1180, height: 844 });
  await reader.waitForTimeout(500);
  await expect(first).toBeInViewport();
});

test("Page Up leads from the newest message to the first of a long conversation", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const channel = sandbox.platform.channels.get(direct)!;
  channel.messages = Array.from({ length: 120 }, (_, index) => ({
    ...channel.messages[0]!,
    id: idOf(`old ${index}`),
    body: `Old ${index}`,
    createdAt: new Date(Date.now() - (200 - index) * 60_000).toISOString(),
  }));
  const page = await openChat(browser, sandboxPort, web, "member@demo.test");
  await button(page, "Message menu").last().focus();
  await expect(async () => {
    await page.keyboard.press("PageUp");
    await expect(page.getByText("Old 0", { exact: true })).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [100] });
});

test("a message written before a change of the org goes where it was written", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const channel = xorIds(idOf("admin@demo.test"), trainer);
  sandbox.platform.channelFor(channel, sandbox.platform.people.get(trainer)!)!.messages.push({
    ...sandbox.platform.channels.get(direct)!.messages[0]!,
  });
  const page = await openChat(browser, sandboxPort, web, "admin@demo.test", channel);
  const orgs: string[] = [];
  page.on("request", (request) => {
    if (request.method() === "POST" && request.url().includes("/channel?"))
      orgs.push(request.postDataJSON().orgUid);
  });
  await tell(sandboxPort, { match: "POST /channel", status: 500, times: 2 });
  await write(page, "From Willow");
  await followMenu(page, "Harbour Leadership Academy");
  await expect(page.getByRole("banner").getByText("Harbour Leadership Academy")).toBeVisible();
  const texts = () => sandbox.platform.channels.get(channel)!.messages.map(({ body }) => body);
  await expect.poll(() => texts().at(-1)).toBe("From Willow");
  // The browser tells of a request a moment after the platform has it.
  await expect.poll(() => orgs).toEqual([willow, willow, willow]);
});

test("somebody who was taken out of a chat is told so once, and then begins elsewhere", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const circle = idOf(`${willow}/circle`);
  const page = await openChat(browser, sandboxPort, web, "member@demo.test", circle);
  sandbox.platform.channels.get(circle)!.members.delete(member);
  await waitForLists();
  await page.goto(web.path(`/${willow}/chat`));
  await expect(page.getByText("The chat could not be opened")).toBeVisible();
  await expect(field(page)).toBeHidden();
  await page.goto(web.path(`/${willow}/chat`));
  await expect(newest(page)).toBeVisible();
});

test("keys lead through many chats beside the open one, and back to them from an answer", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  const { channels } = sandbox.platform;
  const circle = channels.get(idOf(`${willow}/circle`))!;
  for (let count = 0; count < 50; count++) {
    const id = idOf(`circle ${count}`);
    channels.set(id, { ...circle, id });
  }
  const page = await openChat(browser, sandboxPort, web, "member@demo.test");
  const first = page.getByRole("link", { name: "Tomás Rivera" });
  await first.focus();
  await page.keyboard.press("End");
  await expect(first).toBeHidden();
  await page.keyboard.press("Home");
  await expect(first).toBeInViewport();
  await field(page).press("Escape");
  await expect(first).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(field(page)).toBeFocused();

  const inbox = page.getByRole("link", { name: "Your inbox" });
  await inbox.press("Enter");
  await expect(page.getByRole("heading", { name: "Your inbox" })).toBeFocused();
  await page.keyboard.press("Tab");
  await page.keyboard.press("Escape");
  await expect(inbox).toBeFocused();

  const support = idOf(`${willow}/support/${member}`);
  const coach = await openChat(browser, sandboxPort, web, "trainer@demo.test", support);
  const done = button(coach, "Done");
  await done.press("Enter");
  await expect(done).toHaveAttribute("aria-pressed", "true");
  await expect(done).toBeEnabled();
  await done.press("Escape");
  await expect(coach.locator(".channel-column :focus")).toBeVisible();
});

test("what was begun is there after a restart, and gone after a sign-out", async ({
  browser,
  sandboxPort,
}) => {
  const page = await openChat(browser, sandboxPort, web, "member@demo.test");
  await write(page, "A secret of mine");
  await field(page).fill("Half a thought");
  await page.reload();
  await expect(field(page)).toHaveValue("Half a thought");

  await page.context().setOffline(true);
  await write(page, "Written on a train");
  // The device takes some milliseconds to keep it, and nobody reloads faster than that.
  await page.waitForTimeout(500);
  await page.reload({ waitUntil: "commit" }).catch(() => {});
  await page.context().setOffline(false);
  await page.goto(web.path(`/${willow}/chat/${direct}`));
  await expect(newest(page)).toContainText("Written on a train");
  await field(page).fill("Another thought");

  await signOut(page);
  await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();
  const left = await page.evaluate(async () => {
    const stores = await indexedDB.databases();
    const rows = stores.map(
      ({ name }) =>
        new Promise((resolve) => {
          const opening = indexedDB.open(name!);
          opening.onsuccess = () => {
            const [table] = opening.result.objectStoreNames;
            const all = opening.result.transaction(table!).objectStore(table!).getAll();
            all.onsuccess = () => resolve(all.result);
          };
        }),
    );
    return JSON.stringify([Object.entries(localStorage), await Promise.all(rows)]);
  });
  for (const word of ["thought", "secret", "train", "Tomás", direct]) expect(left).not.toContain(word);
});

test("after a cut line phone and web show what is left, in its order, and count the same", async ({
  browser,
  sandbox,
  sandboxPort,
}) => {
  // Three windows sign in first.
  test.slow();
  // Whoever leaves a chat at once hasn't always read it.
  sandbox.platform.channels.get(direct)!.members.set(member, new Date().toISOString());
  const kitchen = idOf(`${willow}/group`);
  const writer = await openChat(browser, sandboxPort, web, "trainer@demo.test");
  const onPhone = await openChat(browser, sandboxPort, phone, "member@demo.test");
  await onPhone.goto(phone.path(`/${willow}/channels`));
  const onWeb = await openChat(browser, sandboxPort, web, "member@demo.test");
  await onWeb.goto(web.path(`/${willow}/chat/${xorIds(member, willow)}`));
  /** The chats as they stand in the list, with their last message and what is unread. */
  const chats = (page: Page) =>
    page
      .locator(".channel-link .channel-item")
      .evaluateAll((rows) =>
        rows.map((row) =>
          [...row.querySelectorAll(".channel-texts > *, .channel-count")]
            .map(({ textContent }) => textContent)
            .join(" | "),
        ),
      );
  const expectBoth = async (first: RegExp, second: RegExp) => {
    for (const page of [onPhone, onWeb]) {
      await expect.poll(async () => (await chats(page))[1], { timeout: 20_000 }).toMatch(first);
      await expect.poll(async () => (await chats(page))[2]).toMatch(second);
    }
    await expect(async () => expect(await chats(onPhone)).toEqual(await chats(onWeb))).toPass();
  };

  await write(writer, "Not for you");
  await expectBoth(/^Tomás Rivera \| Not for you \| 1$/, /./);

  for (const page of [onPhone, onWeb]) await page.context().setOffline(true);
  await tell(sandboxPort, { socket: "close" });
  await newest(writer).hover();
  await newest(writer).getByRole("button", { name: "Message menu" }).click();
  await writer.getByRole("menuitem", { name: "Delete" }).click();
  await expect(writer.getByText("Not for you")).toHaveCount(0);
  await write(writer, "For you");
  // Whoever leaves the page in the very moment of the press can lose the message.
  const { messages } = sandbox.platform.channels.get(direct)!;
  await expect.poll(() => messages.at(-1)?.body).toBe("For you");
  await writer.goto(web.path(`/${willow}/chat/${kitchen}`));
  await writer.getByRole("textbox", { name: "Kitchen talk" }).fill("Soup for all");
  await button(writer, "Send").dispatchEvent("click");
  await expect(newest(writer)).toContainText("Soup for all");
  for (const page of [onPhone, onWeb]) await page.context().setOffline(false);
  await expectBoth(/^Kitchen talk \| Soup for all \| \d+$/, /^Tomás Rivera \| For you \| 1$/);

  // Read on the phone is read.
  await onPhone.getByRole("link", { name: /Tomás Rivera/ }).click();
  await expect(newest(onPhone)).toContainText("For you");
  await expect.poll(async () => (await chats(onWeb))[2]).toBe("Tomás Rivera | For you");
  await button(onPhone, "Back").click();
  await expectBoth(/^Kitchen talk/, /^Tomás Rivera \| For you$/);
  // A press on a chat's name leads back, too.
  await onPhone.getByRole("link", { name: /Tomás Rivera/ }).click();
  await onPhone.getByRole("heading", { name: "Tomás Rivera" }).click();
  await expect(onPhone.getByRole("link", { name: /Kitchen talk/ })).toBeVisible();

  // In a narrow window the list lies over the open chat: what comes there is still to be read.
  await onWeb.setViewportSize({ width: 683, height: 768 });
  await button(onWeb, "Channels").click();
  await onWeb.getByRole("link", { name: /Kitchen talk/ }).click();
  await expect(newest(onWeb)).toContainText("Soup for all");
  await button(onWeb, "Channels").click();
  await expect(onWeb.getByRole("link", { name: /Kitchen talk/ })).toBeVisible();
  await writer.getByRole("textbox", { name: "Kitchen talk" }).fill("Bread, too");
  await button(writer, "Send").dispatchEvent("click");
  await expectBoth(/^Kitchen talk \| Bread, too \| 1$/, /^Tomás Rivera/);
  await onWeb.getByRole("link", { name: /Tomás Rivera/ }).click();
  await expect(onWeb.getByRole("heading", { name: "Tomás Rivera" })).toBeVisible();
  await onWeb.goBack();
  await expect(onWeb.getByRole("link", { name: /Kitchen talk/ })).toBeVisible();
  await expectBoth(/^Kitchen talk \| Bread, too \| 1$/, /^Tomás Rivera/);
});
