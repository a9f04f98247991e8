/*
 * Checks that enterScreen passes over a heading whose stubbed rectangle ends at -8960, above the
 * window, and gives the focus to the next one.
 */
import { expect, test } from "vitest";
import { enterScreen } from "./enterScreen";

test("a screen that begins in its middle, as a calendar does today, is entered at the heading in sight there", () => {
  document.body.innerHTML = "<main tabindex='-1'><h2>January</h2><h2>December</h2></main>";
  const [past, now] = document.querySelectorAll("h2");
  past!.getBoundingClientRect = () => new DOMRect(0, -9000, 300, 40);
  enterScreen(document.querySelector("main")!);
  expect(document.activeElement).toBe(now);
});
