import type { Page } from "@playwright/test";
import { idOf, xorIds } from "../sandbox/ids";
import { button, clients, followMenu, openPeople, signIn, signOut } from "./people";
import { expect, memberOrg, tell, test } from "./platform";

const member = "member@demo.test";

/** What the page asks of the platform's own addresses from now on. */
function countRequests(page: Page): string[] {
  const requests: string[] = [];
  page.on("request", (request) => {
    if (/\/(graphql|session)$/.test(request.url())) {
      requests.push(request.postDataJSON()?.operationName ?? `${request.method()} /session`);
    }
  });
  page.on("websocket", () => requests.push("connect"));
  return requests;
}

const pass = (page: Page, minutes: number) => page.clock.runFor(minutes * 60_000);

test.use({ viewport: clients[0]!.size });

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await page.goto("/phone/");
});

test("the live connection is back after each of twenty drops", async ({ page, sandboxPort }) => {
  const connected = page.waitForEvent("websocket");
  await signIn(page, sandboxPort, member);
  await page.clock.runFor(2000);
  let connection = await connected;
  const requests = countRequests(page);
  for (let drop = 1; drop <= 20; drop += 1) {
    const reconnected = page.waitForEvent("websocket");
    await expect
      .poll(async () => {
        await tell(sandboxPort, { socket: "close" });
        return connection.isClosed();
      })
      .toBe(true);
    await page.clock.runFor(1000);
    connection = await reconnected;
  }
  expect(requests.filter((name) => name === "connect")).toHaveLength(20);
});

test("a failing server is asked a little, and an ended session is renewed", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  let toldCounts = 0;
  page.on("websocket", (socket) =>
    socket.on("framereceived", ({ payload }) => {
      if (payload.includes("app.system.counts")) toldCounts += 1;
    }),
  );
  await signIn(page, sandboxPort, member);
  await openPeople(page);
  const person = page.getByRole("main").getByText("Adam Reed");
  await expect(person).toBeVisible();
  await pass(page, 3);
  const requests = countRequests(page);
  // Minutes that pass within a moment leave the live connection no time to hear its pings answered.
  // Chats, and what is unread of them, are read every three minutes, whatever the session does.
  const questions = () => requests.filter((name) => !/^(connect|channel.*|readInboxCount)$/.test(name));
  await tell(sandboxPort, { match: '"operationName":"orgStatus"', status: 500, times: 10 });
  for (let minute = 1; minute <= 10; minute += 1) {
    await pass(page, 1);
    await expect.poll(questions).toHaveLength(minute);
  }
  // What the minutes before still asked comes first.
  const since = requests.slice(requests.indexOf("orgStatus"));
  // A server that tells of new counts is asked for them.
  expect(since.filter((name) => name === "readInboxCount").length).toBeLessThan(6 + toldCounts);

  requests.length = 0;
  sandbox.platform.sessions.clear();
  await pass(page, 1);
  // Some servers refuse without saying that it is for the session: then it is checked first. Where the chats are counted
  // in that moment, they find out before the org's question.
  const renewal = /^(orgStatus, )?(checkSession, )?POST \/session(, orgStatus){1,2}$/;
  await expect.poll(() => questions().join(", ")).toMatch(renewal);
  await page.getByRole("textbox", { name: "Search" }).fill("Amélie");
  await expect(person).toBeHidden();
  await expect(page.getByRole("main").getByText("Amélie Laurent")).toBeVisible();
});

test("texts that don't come at the start come with the next try", async ({ page }) => {
  await page.route("**/assets/en-*", (route) => route.abort());
  await page.reload();
  await expect(page.getByText("provide-email.title")).toBeVisible();
  await page.unroute("**/assets/en-*");
  await pass(page, 1);
  await expect(page.getByText("Please enter your email")).toBeVisible();
});

test("who can't reach their org at the first sign-in is told so, and is in with the next try", async ({
  page,
  sandboxPort,
}) => {
  await tell(sandboxPort, { match: "userSessionQuery", status: 500 });
  await signIn(page, sandboxPort, member);
  const notice = page.getByRole("alert");
  await expect(notice).toContainText("can't be reached");
  await expect(notice.getByRole("link", { name: "Logout" })).toBeVisible();
  await button(page, "Try again").click();
  await expect(page.getByRole("banner").getByText("Willow Health Coaching")).toBeVisible();
  await expect(notice).toBeHidden();
});

test("an org that can't be opened says so, and opens at the next try", async ({ page, sandboxPort }) => {
  await signIn(page, sandboxPort, "admin@demo.test");
  await tell(sandboxPort, { match: "userSessionQuery", status: 500, times: 2 });
  await followMenu(page, "Harbour Leadership Academy");
  await expect(page.getByRole("alert")).toContainText("There was a problem loading the content");
  await expect(page.getByRole("banner").getByText("Willow Health Coaching")).toBeVisible();
  await expect(page.getByRole("banner").getByText("Harbour Leadership Academy")).toBeVisible();
});

test("a second tab is never somebody else's", async ({ page, context, sandboxPort }) => {
  await signIn(page, sandboxPort, member);
  const second = await context.newPage();
  await second.goto("/phone/");
  await signOut(second);
  await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();

  await signIn(second, sandboxPort, "trainer@demo.test");
  await expect(button(page, "Menu")).toBeVisible();
  const names = [page, second].map((tab) => tab.evaluate(() => localStorage.getItem("local-email")));
  expect(await Promise.all(names)).toEqual(["trainer@demo.test", "trainer@demo.test"]);

  // The server gives up every sign-in: the next question of either tab ends both.
  await tell(sandboxPort, { signIns: "end" });
  await pass(page, 3);
  for (const tab of [page, second]) {
    await expect(tab.getByRole("status")).toHaveText("Your sign-in has ended. Please sign in again.");
  }
});

/** From now on the server has another build, and no longer this file of the old one. */
async function release(page: Page, missing: string): Promise<void> {
  await page.route(missing, (route) => route.fulfill({ status: 404 }));
  await page.route("**/phone/", async (route) => {
    if (route.request().resourceType() === "fetch") {
      await route.fulfill({ body: '<script type="module" src="./assets/phone-released.js"></script>' });
      return;
    }
    await page.unroute(missing);
    await route.continue();
  });
}

test("after a release an open page starts anew where a part of it is gone", async ({ page, sandboxPort }) => {
  await signIn(page, sandboxPort, member);
  await release(page, "**/assets/AboutScreen-*");
  await followMenu(page, "About");
  await expect(page.getByRole("heading", { name: "Carvoni" })).toBeVisible();
});

test("after a release whoever writes is asked first, and keeps their words", async ({
  page,
  sandbox,
  sandboxPort,
}) => {
  await signIn(page, sandboxPort, member);

  const chat = `/phone/#/${memberOrg(sandbox).id}/chat/${xorIds(idOf(member), idOf("trainer@demo.test"))}`;
  await page.goto(chat);
  const message = page.getByRole("textbox", { name: "Message..." });
  await message.fill("See you on Mon");
  await release(page, "**/assets/AboutScreen-*");
  await page.goto("/phone/#/about");
  await expect(page.getByRole("alert")).toContainText("problem loading");
  await button(page, "Try again").click();
  await expect(page.getByRole("heading", { name: "Carvoni" })).toBeVisible();
  await page.goto(chat);
  await expect(message).toHaveText("See you on Mon");
});

test("nothing of a person goes on after sign-out", async ({ page, sandboxPort }) => {
  await signIn(page, sandboxPort, "admin@demo.test");
  await pass(page, 3);
  await signOut(page);
  await expect(page.getByRole("textbox", { name: "Your email" })).toBeVisible();

  const requests = countRequests(page);
  await pass(page, 40);
  expect(requests).toEqual([]);
  const stored = await page.evaluate(() => Object.keys(localStorage));
  const ofDevice = ["local-latestWindow", "local-locale", "local-wizardComplete"];
  expect(ofDevice).toEqual(expect.arrayContaining(stored.map((key) => key.replace(/:.*/, ""))));
});
