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

const enterKey = "\uE007";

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

  test(`a member signs in, posts a picture, fetches a screen again and chats with ${engine} on the ${client}`, async () => {
    test.skip(!isThere, `There is no ${engine} here.`);
    sandbox = await startPlatform();
    driver = await start();
    const { platform, port } = sandbox;
    const { id: org, dispatches } = memberOrg(sandbox);
    const origin = `http://localhost:${port}`;
    const visitor = new Visitor(driver);

    await visitor.open(origin + home, size);
    await visitor.fill("textbox", "Your email", member);
    await visitor.click("checkbox", "I accept the terms and conditions");
    await visitor.click("button", "Next");
    await visitor.click("button", "Send code");
    const code = "Please enter the code you just received";
    await visitor.find("textbox", code);
    await visitor.run(() => localStorage.setItem("local-wizardComplete", "true"));
    await visitor.fill("textbox", code, await latestPin(port, member));
    await visitor.click("button", "Next");

    await visitor.click("button", "New");
    await visitor.click("menuitem", "New post");
    await visitor.fill("textbox", "Title...", "By the lake");
    await visitor.attach("Add file", photo("lake.png"));
    await visitor.find("img", "preview");
    await visitor.click("button", "Submit");
    const posts = () => dispatches.between(undefined, undefined).filter(({ body }) => body === "By the lake");
    await expect.poll(() => posts().map(({ attachments }) => attachments?.length)).toEqual([1]);

    // Firefox would never ask again for a file that it failed to import.
    failing = "/AboutScreen-";
    await visitor.click("button", "Menu");
    // The menu takes no clicks while it rolls.
    await visitor.fill("link", "About", enterKey);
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
}
