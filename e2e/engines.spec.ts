import { readFileSync } from "node:fs";
import { expect, test } from "@playwright/test";
import { idOf, xorIds } from "../sandbox/ids";
import { type Sandbox, startSandbox } from "../sandbox/server";
import { serveSite } from "../scripts/site";
import { type Driver, engines } from "./engines";
import { clients } from "./people";
import { photo } from "./photo";
import { latestPin, memberOrg } from "./platform";
import { Visitor } from "./Visitor";

const member = "member@demo.test";
const direct = xorIds(idOf(member), idOf("trainer@demo.test"));

/** What the name of a day contains: "December 25, 2026". */
function dayIn(days: number): RegExp {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return new RegExp(date.toLocaleDateString("en-US", { month: "long", day: "numeric", year: "numeric" }));
}

/** The next request for such a file fails. */
let failing: string | undefined;

/** These browsers can't be told other ports for the ones that the client asks for, so the client is. */
async function startPlatform(): Promise<Sandbox> {
  const sandbox: Sandbox = await startSandbox({
    port: 0,
    asyncPort: 0,
    quiet: true,
    coach: true,
    fallback: (request, response) => {
      const path = request.url ?? "";
      if (failing && path.includes(failing)) {
        failing = undefined;
        response.writeHead(503).end();
        return;
      }
      if (!path.endsWith(".js") || path.endsWith("cordova.js")) return serveSite(request, response);
      const script = readFileSync(`dist${path.startsWith("/phone/") ? path : `/web${path}`}`, "utf8")
        .replaceAll("localhost:8080", `localhost:${sandbox.port}`)
        .replaceAll("localhost:8090", `localhost:${sandbox.asyncPort}`);
      response.writeHead(200, { "Content-Type": "text/javascript" }).end(script);
    },
  });
  return sandbox;
}

let sandbox: Sandbox | undefined;
let driver: Driver | undefined;

test.afterEach(async () => {
  driver?.close();
  await sandbox?.close();
  driver = sandbox = undefined;
});

for (const [index, { engine, isThere, start }] of engines.entries()) {
  const { client, home, size, path } = clients[index]!;

  /** The member at their first screen. */
  const signIn = async ({ port }: Sandbox): Promise<Visitor> => {
    driver = await start();
    const visitor = new Visitor(driver);
    await visitor.open(`http://localhost:${port}${home}`, size);
    await visitor.fill("textbox", "Your email", member);
    await visitor.click("checkbox", "I accept the terms and conditions");
    await visitor.click("button", "Next");
    await visitor.click("button", "Send code");
    const code = "Please enter the code you just received";
    await visitor.find("textbox", code);
    await visitor.run(() => localStorage.setItem("local-wizardComplete", "true"));
    await visitor.fill("textbox", code, await latestPin(port, member));
    await visitor.click("button", "Next");
    return visitor;
  };

  test(`a member signs in, posts a picture, fetches a screen again and chats with ${engine} on the ${client}`, async () => {
    test.skip(!isThere, `There is no ${engine} here.`);
    sandbox = await startPlatform();
    const { platform, port } = sandbox;
    const { id: org, dispatches } = memberOrg(sandbox);
    const origin = `http://localhost:${port}`;
    const visitor = await signIn(sandbox);

    await visitor.click("button", "New");
    await visitor.click("menuitem", "New post");
    await visitor.fill("textbox", "Title...", "By the lake");
    await visitor.attach("Add file", photo("lake.png"));
    await visitor.find("img", "preview");
    // Whoever deletes the hour alone keeps the minutes.
    await visitor.click("button", "Time of day");
    await visitor.press("\uE0036");
    const time = () => visitor.run(() => document.querySelector<HTMLInputElement>("[type=time]")?.value);
    await expect.poll(time).toMatch(/^(06|18):00$/);
    // Its driver opens private windows, which keep no files.
    if (engine === "WebKit") await visitor.read("This device stores nothing more");
    await visitor.click("button", "Submit");
    const posts = () => dispatches.between(undefined, undefined).filter(({ body }) => body === "By the lake");
    await expect.poll(() => posts().map(({ attachments }) => attachments?.length)).toEqual([1]);

    // Firefox would never ask again for a file that it failed to import.
    failing = "/AboutScreen-";
    await visitor.followMenu("About");
    await visitor.find("heading", "Carvoni");
    expect(failing).toBeUndefined();

    await visitor.goTo(origin + path(`/${org}/chat/${direct}`));
    await visitor.fill("textbox", "Message...", "Good morning");
    await visitor.click("button", "Send");
    await visitor.read("Good to hear from you");
    expect(
      platform.channels.get(direct)!.messages.filter(({ body }) => body === "Good morning"),
    ).toHaveLength(1);
  });

  test(`a member does a task of today, enters a date and a duration, and books a call with ${engine} on the ${client}`, async () => {
    test.skip(!isThere, `There is no ${engine} here.`);
    sandbox = await startPlatform();
    const { records, dispatches } = memberOrg(sandbox);
    const booking = records.layouts.find(({ name }) => name === "Book a call")!;
    const { rows, ...page } = JSON.parse(booking.document!);
    const date = { tile: "date", title: "With us since", form: { property: "since", default: "2026-03-14" } };
    booking.document = JSON.stringify({ ...page, rows: [{ cols: [date] }, ...rows] });
    const entered = () => dispatches.between(undefined, undefined).map(({ data }) => `${data}`);
    const visitor = await signIn(sandbox);

    await visitor.click("button", "New");
    await visitor.click("menuitem", "Log a workout");
    await visitor.type("textbox", "Duration", "0130");
    await visitor.click("button", "Submit");
    await expect.poll(entered).toContainEqual(expect.stringContaining('"duration":5400'));

    await visitor.followMenu("My days");
    await visitor.click("button", dayIn(0));
    await visitor.click("button", "To do How are you today?");
    await visitor.click("button", "Submit");
    await visitor.find("button", "Done How are you today?");
    await visitor.click("button", "Close");

    // The availability comes after all else of that page.
    await visitor.followMenu("Book a call");
    await visitor.type("textbox", "With us since", "3 Feb 1990\uE004");
    const shown = () => visitor.run(() => document.querySelector<HTMLInputElement>("main input")?.value);
    await expect.poll(shown).toBe("Feb 3, 1990");
    // By then nobody has a call with the coach yet.
    const daysToWednesday = 24 - new Date().getDay();
    await visitor.click("button", dayIn(daysToWednesday));
    await visitor.click("button", "11:00am");
    await visitor.click("button", "Confirm 11:00am");
    await visitor.read("Date confirmed");
  });
}
