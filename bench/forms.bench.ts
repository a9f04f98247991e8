/** What a keystroke in a long form costs. */
import { join } from "node:path";
import { type Browser, chromium } from "@playwright/test";
import { build, preview } from "vite";
import { readBuildSettings } from "../build-settings";

type Row = { what: string; value: string; reach: string };

const port = 9384;
const keystrokes = 50;
const page = {
  configFile: false as const,
  root: "bench/longForm",
  logLevel: "error" as const,
  define: { __BUILD_SETTINGS__: JSON.stringify(readBuildSettings(process.env)) },
  build: { outDir: join(process.cwd(), ".cache/bench/longForm"), emptyOutDir: true },
};

/** Milliseconds of script for each key typed into the field, the best of several rounds. */
async function keystroke(browser: Browser, hash: string, field: string): Promise<number> {
  const form = await browser.newPage();
  await form.goto(`http://localhost:${port}/${hash}`);
  await form.locator(`[id="${field}"]`).click();
  // Widgets that load on first use are there by then.
  await form.waitForLoadState("networkidle");
  const measures = await form.context().newCDPSession(form);
  await measures.send("Performance.enable");
  const scriptTime = async () => {
    const { metrics } = await measures.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "ScriptDuration")!.value * 1000;
  };
  const rounds: number[] = [];
  for (let round = 0; round < 4; round++) {
    const before = await scriptTime();
    await form.keyboard.type("a".repeat(keystrokes), { delay: 20 });
    rounds.push((await scriptTime()) - before);
  }
  await form.close();
  return Math.min(...rounds) / keystrokes;
}

export default async function forms(): Promise<Row[]> {
  await build(page);
  const server = await preview({ ...page, preview: { port, strictPort: true } });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    args: ["--no-sandbox"],
  });
  try {
    const alone = await keystroke(browser, "", "fields[16]");
    const listed = await keystroke(browser, "#list", "entries[3].name");
    return [
      { what: "a keystroke in a form of 200 fields", value: `${alone.toFixed(1)} ms`, reach: "16 ms" },
      { what: "the same in a list of 50 entries", value: `${listed.toFixed(1)} ms`, reach: "16 ms" },
    ];
  } finally {
    await browser.close();
    await server.close();
  }
}
