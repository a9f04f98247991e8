import type { CDPSession, Page } from "@playwright/test";

/** By the processor's time: others may have it in between. */
export async function measureScript(page: Page): Promise<CDPSession> {
  const measures = await page.context().newCDPSession(page);
  await measures.send("Performance.enable", { timeDomain: "threadTicks" });
  return measures;
}

/** Milliseconds of script in the page so far. */
export async function scriptTime(measures: CDPSession): Promise<number> {
  const { metrics } = await measures.send("Performance.getMetrics");
  return metrics.find(({ name }) => name === "ScriptDuration")!.value * 1000;
}
