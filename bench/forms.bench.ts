/** What a keystroke in a long form costs. */
import type { Browser } from "@playwright/test";
import { inOwnPage } from "./inOwnPage";
import type { Row } from "./Row";
import { measureScript, scriptTime } from "./scriptTime";

const keystrokes = 50;

/** Milliseconds of script for each key typed into the field, the best of several rounds. */
async function keystroke(browser: Browser, address: string, name: string, place = 0): Promise<number> {
  const form = await browser.newPage();
  await form.goto(address);
  await form.getByRole("textbox", { name, exact: true }).nth(place).click();
  // Widgets that load on first use are there by then.
  await form.waitForLoadState("networkidle");
  const measures = await measureScript(form);
  const rounds: number[] = [];
  for (let round = 0; round < 4; round++) {
    const before = await scriptTime(measures);
    await form.keyboard.type("a".repeat(keystrokes), { delay: 20 });
    rounds.push((await scriptTime(measures)) - before);
  }
  await form.close();
  return Math.min(...rounds) / keystrokes;
}

export default function forms(): Promise<Row[]> {
  return inOwnPage("longForm", async (browser, address) => {
    const alone = await keystroke(browser, address, "Field 16");
    const listed = await keystroke(browser, `${address}#list`, "Name", 3);
    return [
      { what: "a keystroke in a form of 200 fields", value: `${alone.toFixed(1)} ms`, reach: "16 ms" },
      { what: "the same in a list of 50 entries", value: `${listed.toFixed(1)} ms`, reach: "16 ms" },
    ];
  });
}
