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
  for (const mode of ["phone", "web"]) await build({ mode, logLevel: "error", build: to(mode) });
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
      const { pathname } = new URL(request.url ?? "/", "http://localhost");
      // The web build lies at the root, and its addresses are no files.
      const path = /^\/(phone|empty)\//.test(pathname) ? pathname : `/web${pathname}`;
      const file = extname(path) ? path : "/web/index.html";
      try {
        const content = gzipSync(await readFile(join(folder, file)));
        const type = types[extname(file)] ?? "application/octet-stream";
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
    const builds = [
      ["phone", `http://localhost:${port}/phone/phone.html`],
      ["web", `http://localhost:${port}/`],
    ] as const;
    await page.goto(builds[0][1]);
    await signIn(page, port, email);
    const empty = await start(page, `http://localhost:${port}/empty/index.html`);
    const rows: Row[] = [];
    for (const [name, address] of builds) {
      rows.push({
        what: `${name}: start with a stored session, until the shell can be used`,
        value: await start(page, address),
        reach: `an empty page: ${empty}`,
      });
    }
    const forget = await slowLine(page, 150);
    for (const [name, address] of builds) {
      rows.push({
        what: `${name}: the same with an empty cache over a line of 150 ms`,
        value: await start(page, address, forget),
        reach: "900 ms",
      });
    }
    return rows;
  } finally {
    await browser.close();
    await sandbox.close();
  }
}
