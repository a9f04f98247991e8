/*
 * Builds a small page with Vite, serves the result on a local port and hands a browser and the
 * address to the measurement. Browser and server are closed even if measuring fails.
 */
import { join } from "node:path";
import type { Browser } from "@playwright/test";
import { build, preview } from "vite";
import { readBuildSettings } from "../build-settings";
import { openBrowser } from "./openBrowser";
import type { Row } from "./Row";

/** Measures in a page that a folder beside this file holds. */
export async function inOwnPage(
  folder: string,
  measure: (browser: Browser, address: string) => Promise<Row[]>,
): Promise<Row[]> {
  // Build and preview share this object, so the server finds the output where the build put it.
  const page = {
    configFile: false as const,
    root: `bench/${folder}`,
    logLevel: "error" as const,
    define: { __BUILD_SETTINGS__: JSON.stringify(readBuildSettings(process.env)) },
    build: { outDir: join(process.cwd(), ".cache/bench", folder), emptyOutDir: true },
  };
  await build(page);
  const server = await preview({ ...page, preview: { port: 9384 } });
  const browser = await openBrowser();
  try {
    return await measure(browser, server.resolvedUrls!.local[0]!);
  } finally {
    await browser.close();
    await server.close();
  }
}
