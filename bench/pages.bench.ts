/** What a long page of an org costs once its data are there. */
import { join } from "node:path";
import { type CDPSession, chromium, type Page } from "@playwright/test";
import { build, preview } from "vite";
import { readBuildSettings } from "../build-settings";
import { measureScript, scriptTime } from "./scriptTime";

type Row = { what: string; value: string; reach: string };

const port = 9385;
const page = {
  configFile: false as const,
  root: "bench/longPage",
  logLevel: "error" as const,
  define: { __BUILD_SETTINGS__: JSON.stringify(readBuildSettings(process.env)) },
  build: { outDir: join(process.cwd(), ".cache/bench/longPage"), emptyOutDir: true },
};

/** Milliseconds of script until the page rests again, by the processor's time: others may have it in between. */
async function costOf(tab: Page, measures: CDPSession, act: () => Promise<unknown>): Promise<number> {
  const before = await scriptTime(measures);
  await act();
  await tab.waitForTimeout(1500);
  return (await scriptTime(measures)) - before;
}

export default async function pages(): Promise<Row[]> {
  await build(page);
  const server = await preview({ ...page, preview: { port, strictPort: true } });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    args: ["--no-sandbox"],
  });
  try {
    const tab = await browser.newPage();
    await tab.goto(`http://localhost:${port}/`);
    await tab.waitForLoadState("networkidle");
    await tab.waitForTimeout(1000);
    const measures = await measureScript(tab);
    const drawn = await costOf(tab, measures, () => tab.evaluate("bringData()"));
    const shared: number[] = [];
    for (const mood of ["calm", "proud", "tired"]) {
      shared.push(await costOf(tab, measures, () => tab.evaluate(`share("${mood}")`)));
    }
    await tab.getByText("tired").first().waitFor();
    return [
      { what: "30 cells over 100,000 dispatches", value: `${drawn.toFixed(0)} ms`, reach: "500 ms" },
      {
        what: "a shared value that two cells read",
        value: `${Math.min(...shared).toFixed(1)} ms`,
        reach: "16 ms",
      },
    ];
  } finally {
    await browser.close();
    await server.close();
  }
}
