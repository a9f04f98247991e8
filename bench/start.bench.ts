/** How soon somebody who is still signed in can use the client, beside an empty page with the same libraries. */
import { join } from "node:path";
import type { Page } from "@playwright/test";
import { build } from "vite";
import { builtClient, folder } from "./builtClient";
import { inClient } from "./inClient";
import type { Row } from "./Row";

const rounds = 7;
const site = "http://localhost:8080";
const emptyPage = "/empty/index.html";

/** Milliseconds until each of these is there, the best of several starts. */
async function start(page: Page, address: string, seen: string[], prepare?: () => Promise<unknown>) {
  const best = seen.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < rounds; round++) {
    await page.goto("about:blank");
    await prepare?.();
    await page.goto(site + address, { waitUntil: "commit" });
    const times = seen.map(async (selector, index) => {
      const isThere = (wanted: string) => document.querySelector(wanted) && performance.now();
      const time = (await (await page.waitForFunction(isThere, selector)).jsonValue())!;
      best[index] = Math.min(best[index]!, time);
    });
    await Promise.all(times);
  }
  return best.map((time) => `${time.toFixed(0)} ms`);
}

/** Each request waits so many milliseconds for its answer, and nothing is left of earlier visits but the sign-in. */
async function slowLine(page: Page, latency: number): Promise<() => Promise<unknown>> {
  const browser = await page.context().newCDPSession(page);
  const unlimited = { downloadThroughput: -1, uploadThroughput: -1 };
  await browser.send("Network.enable");
  await browser.send("Network.emulateNetworkConditions", { offline: false, latency, ...unlimited });
  return () => browser.send("Network.clearBrowserCache");
}

const shell = '[aria-label="Menu"]';
const firstCard = "article";

export default async function starts(): Promise<Row[]> {
  builtClient();
  await build({
    configFile: false,
    root: "bench/emptyPage",
    base: "./",
    logLevel: "error",
    build: { outDir: join(process.cwd(), folder, "web/empty"), emptyOutDir: true },
  });
  const rows: Row[] = [];
  for (const [client, home] of [
    ["phone", "/phone/"],
    ["web", "/"],
  ] as const) {
    const measure = async (page: Page) => {
      const [empty] = await start(page, emptyPage, [shell]);
      const [used] = await start(page, home, [shell]);
      const [slowShell, slowCard] = await start(page, home, [shell, firstCard], await slowLine(page, 150));
      return [
        {
          what: `${client}: start with a stored session, until the shell can be used`,
          value: used!,
          reach: `an empty page: ${empty}`,
        },
        {
          what: `${client}: the same with an empty cache over a line of 150 ms`,
          value: slowShell!,
          reach: "800 ms",
        },
        { what: `${client}: there, until the first card`, value: slowCard!, reach: "1100 ms" },
      ];
    };
    rows.push(...(await inClient({ client, email: "member@demo.test", fill: () => {} }, measure)));
  }
  return rows;
}
