import { type Browser, test as base, expect, type Locator } from "@playwright/test";
import { type Sandbox, startSandbox } from "../sandbox/server";
import { traits } from "../sandbox/traits";
import { serveSite } from "../scripts/site";
import { playShell } from "./shell";

/** What the oldest browsers that the client serves don't have: Chrome 105 and Safari 16. */
function forgetNewerFunctions(): void {
  const newer: [owner: object, names: string][] = [
    [Array, "fromAsync"],
    [Array.prototype, "toReversed toSorted toSpliced with"],
    [String.prototype, "isWellFormed toWellFormed"],
    [Object, "groupBy"],
    [Map, "groupBy"],
    [
      Set.prototype,
      "union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom",
    ],
    [Promise, "withResolvers try"],
    [URL, "canParse parse"],
    [AbortSignal, "any"],
    [window, "Iterator"],
  ];
  for (const [owner, names] of newer)
    for (const name of names.split(" ")) Reflect.deleteProperty(owner, name);
  // Nor can they read patterns that look behind, which the build makes when they are needed.
  window.RegExp = new Proxy(RegExp, {
    apply: (_, _this, [source, flags]) => new RegExp(source, flags),
    construct(original, [source, flags]) {
      if (/\(\?<[=!]/.test(source)) throw new SyntaxError("Invalid regular expression: it looks behind");
      return new original(source, flags);
    },
  });
}

/** Without a graphics card, the light behind the sign-in takes longer than all else there. */
function leaveOutBlurs(): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync("* { filter: none !important }");
  document.adoptedStyleSheets.push(sheet);
}

/** Nobody listens here, and an output keeps the browser busy all the time, also where it plays nothing. */
function leaveOutSounds(): void {
  window.AudioContext = class extends AudioContext {
    constructor(options?: AudioContextOptions) {
      super(options);
      void this.suspend();
    }
    override async resume() {}
  };
}

/**
 * A hand takes a quarter of a second from down to up: what moves, closes or covers meanwhile, a press that lasts no time
 * never meets. Playwright takes a delay with each press, but none for all of them.
 */
async function pressByHand(browser: Browser): Promise<void> {
  const page = await browser.newPage();
  const locators: Locator = Object.getPrototypeOf(page.locator("html"));
  await page.close();
  const { click } = locators;
  locators.click = function (options) {
    return Reflect.apply(click, this, [{ delay: 250, ...options }]).catch((failure: Error) => {
      // So a report shows the test's own line.
      failure.stack = failure.stack?.replace(/\n.*platform\.ts.*/, "");
      throw failure;
    });
  };
  locators.setChecked = async function (checked, options) {
    if ((await this.isChecked(options)) === checked) return;
    await this.click(options);
    await expect(this).toBeChecked({ checked });
  };
  locators.check = function (options) {
    return this.setChecked(true, options);
  };
  locators.uncheck = function (options) {
    return this.setChecked(false, options);
  };
}

/** What a page shows at a host of that name, as "zentor.example". */
export const hostedEditions = ["lumaro", "zentor", "pellamy", "tamburo", "pressona", "dravik"];

/**
 * Every worker has a platform of its own, so tests run side by side and each starts from the seed.
 * The built client always asks for ports 8080 and 8090; the browser is told where those really are.
 */
export const test = base.extend<
  { inShell: boolean; freshData: undefined },
  { sandbox: Sandbox; sandboxPort: number }
>({
  sandbox: [
    async ({ browserName: _ }, use) => {
      const origins = hostedEditions.map((edition) => `${edition}.example`);
      const sandbox = await startSandbox({
        port: 0,
        asyncPort: 0,
        // Packing for a browser on the same machine takes longer than sending.
        fallback: (request, response) => {
          delete request.headers["accept-encoding"];
          serveSite(request, response);
        },
        origins,
        quiet: true,
      });
      await use(sandbox);
      await sandbox.close();
    },
    { scope: "worker" },
  ],
  sandboxPort: [async ({ sandbox }, use) => use(sandbox.port), { scope: "worker" }],
  launchOptions: [
    async ({ sandbox }, use) =>
      use({
        executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
        // On Windows and Linux they take room.
        ignoreDefaultArgs: ["--hide-scrollbars"],
        args: [
          `--host-resolver-rules=MAP localhost:8080 127.0.0.1:${sandbox.port}, MAP localhost:8090 127.0.0.1:${sandbox.asyncPort}, MAP *.example:80 127.0.0.1:${sandbox.port}`,
          "--no-sandbox",
          // There is no graphics card, so what draws in its place needs no process of its own.
          "--in-process-gpu",
          // No page is open for long: what its scripts gain by it, compiling them twice more costs many times over.
          "--js-flags=--no-opt --no-maglev",
          // A camera and a microphone that are always there and always allowed.
          "--use-fake-device-for-media-stream",
          "--use-fake-ui-for-media-stream",
        ],
      }),
    { scope: "worker" },
  ],
  browser: [
    async ({ browser }, use) => {
      await pressByHand(browser);
      await use(browser);
    },
    { scope: "worker" },
  ],
  baseURL: "http://localhost:8080",
  /** Whether the phone build runs in its native shell, and not in a browser. */
  inShell: [false, { option: true }],
  context: async ({ context, inShell }, use) => {
    await context.addInitScript(forgetNewerFunctions);
    await context.addInitScript(leaveOutBlurs);
    await context.addInitScript(leaveOutSounds);
    if (inShell) await context.addInitScript(playShell);
    await use(context);
  },
  freshData: [
    async ({ sandbox, browser }, use) => {
      await sandbox.reset();
      await use(undefined);
      // Windows that a test opened itself would go on chatting, filming and drawing beside the next ones.
      for (const context of browser.contexts()) await context.close();
    },
    { auto: true },
  ],
});

export { expect };

/** The organisation that the demo's member opens first. */
export const memberOrg = ({ platform }: Sandbox) => platform.orgs.at(-1)!;

/** Until everybody's lists have what somebody changed: on another platform, that can take seconds. */
export const waitForLists = () =>
  new Promise((resolve) => setTimeout(resolve, traits.has("late") ? 5000 : 0));

/** Makes requests of the client fail, wait or break off. */
export const tell = (port: number, fault: object) =>
  fetch(`http://127.0.0.1:${port}/sandbox/faults`, { method: "POST", body: JSON.stringify(fault) });

/** The PIN that the platform last sent to this address, as the person would read it. */
export async function latestPin(port: number, email: string): Promise<string> {
  const outbox: { to: string; pin?: string }[] = await fetch(`http://127.0.0.1:${port}/sandbox/outbox`).then(
    (answer) => answer.json(),
  );
  const message = outbox.find(({ to, pin }) => to === email && pin);
  if (!message?.pin) throw new Error(`No PIN was sent to ${email}`);
  return message.pin;
}
