/** What a long page of an org costs once its data are there. */
import type { CDPSession, Page } from "@playwright/test";
import { inOwnPage } from "./inOwnPage";
import type { Row } from "./Row";
import { measureScript, scriptTime } from "./scriptTime";
import { tasksOf } from "./tasksOf";

/** Milliseconds of script until the page rests again, by the processor's time: others may have it in between. */
async function costOf(tab: Page, measures: CDPSession, act: () => Promise<unknown>): Promise<number> {
  const before = await scriptTime(measures);
  await act();
  await tab.waitForTimeout(1500);
  return (await scriptTime(measures)) - before;
}

export default function pages(): Promise<Row[]> {
  return inOwnPage("longPage", async (browser, address) => {
    const tab = await browser.newPage();
    await tab.goto(address);
    await tab.waitForLoadState("networkidle");
    // The last cell stands.
    await tab.getByText("Second").waitFor();
    await tab.waitForTimeout(1000);
    const measures = await measureScript(tab);
    let drawn = 0;
    const tasks = await tasksOf(tab, async () => {
      drawn = await costOf(tab, measures, () => tab.evaluate("bringData()"));
    });
    const onScreen = Math.max(...tasks);
    const afterwards = Math.max(...tasks.slice(tasks.indexOf(onScreen) + 1));
    // A page without its charts would be measured as a quick one.
    await tab.getByRole("img").nth(7).waitFor();
    const shared: number[] = [];
    for (const mood of ["calm", "proud", "tired"]) {
      shared.push(await costOf(tab, measures, () => tab.evaluate(`share("${mood}")`)));
    }
    await tab.getByText("tired").first().waitFor();
    return [
      {
        what: "script of 30 cells over 100,000 dispatches",
        value: `${drawn.toFixed(0)} ms`,
        reach: "500 ms",
      },
      { what: "until those on the screen stand", value: `${onScreen.toFixed(0)} ms`, reach: "200 ms" },
      { what: "longest task afterwards", value: `${afterwards.toFixed(0)} ms`, reach: "50 ms" },
      {
        what: "a shared value that two cells read",
        value: `${Math.min(...shared).toFixed(1)} ms`,
        reach: "16 ms",
      },
    ];
  });
}
