/** How soon somebody who is still signed in can use the client, beside an empty page with the same libraries. */
import { readFile } from "node:fs/promises";
import { extname, join } from "node:path";
import { gzipSync } from "node:zlib";
import type { Page } from "@playwright/test";
import { build } from "vite";
import { signIn } from "../e2e/people";
import { startSandbox } from "../sandbox/server";
import { openBrowser } from "./openBrowser";
import type { Row } from "./Row";

const port = 9380;
const folder = ".cache/bench";
const email = "member@demo.test";
const types: Record<string, string> = { ".html": "text/html", ".js": "text/javascript", ".css": "text/css" };

async function buildPages(): Promise<void> {
  process.env.LOCAL_REST_HOST = `localhost:${port}`;
  process.env.LOCAL_ASYNC_HOST = `localhost:${port + 1}`;
  const to = (name: string) => ({ outDir: join(process.cwd(), folder, name), emptyOutDir: true });
  await build({ mode: "phone", logLevel: "error", build: to("client") });
  await build({
    configFile: false,
    root: "bench/emptyPage",
    base: "./",
    logLevel: "error",
    build: to("empty"),
  });
}

/** Milliseconds until the menu button is there, the best of several starts. */
async function start(page: Page, address: string, prepare?: () => Promise<unknown>): Promise<string> {
  const times: number[] = [];
  for (let round = 0; round < 7; round++) {
    await page.goto("about:blank");
    await prepare?.();
    await page.goto(address, { waitUntil: "commit" });
    const seen = await page.waitForFunction(
      () => document.querySelector('[aria-label="Menu"]') && performance.now(),
    );
    times.push((await seen.jsonValue())!);
  }
  return `${Math.min(...times).toFixed(0)} ms`;
}

/** Each request waits so many milliseconds for its answer, and nothing is left of earlier visits but the sign-in. */
async function slowLine(page: Page, latency: number): Promise<() => Promise<unknown>> {
  const browser = await page.context().newCDPSession(page);
  const unlimited = { downloadThroughput: -1, uploadThroughput: -1 };
  await browser.send("Network.enable");
  await browser.send("Network.emulateNetworkConditions", { offline: false, latency, ...unlimited });
  return () => browser.send("Network.clearBrowserCache");
}

export default async function starts(): Promise<Row[]> {
  await buildPages();
  const sandbox = await startSandbox({
    port,
    asyncPort: port + 1,
    quiet: true,
    fallback: async (request, response) => {
      const path = new URL(request.url ?? "/", "http://localhost").pathname;
      try {
        const content = gzipSync(await readFile(join(folder, path)));
        const type = types[extname(path)] ?? "application/octet-stream";
        response.writeHead(200, { "Content-Type": type, "Content-Encoding": "gzip" }).end(content);
      } catch {
        response.writeHead(404).end();
      }
    },
  });
  const browser = await openBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
    const page = await context.newPage();
    const address = `http://localhost:${port}/client/phone.html`;
    await page.goto(address);
    await signIn(page, port, email);
    const empty = await start(page, `http://localhost:${port}/empty/index.html`);
    const client = await start(page, address);
    const afar = await start(page, address, await slowLine(page, 150));
    return [
      {
        what: "start with a stored session, until the shell can be used",
        value: client,
        reach: `an empty page: ${empty}`,
      },
      { what: "the same with an empty cache over a line of 150 ms", value: afar, reach: "900 ms" },
    ];
  } finally {
    await browser.close();
    await sandbox.close();
  }
}
