/*
 * Checks that one failing send out of twenty neither stops the others nor goes unreported.
 */
import { expect, test } from "vitest";
import { aFewAtATime } from "./aFewAtATime";

test("all get their turn, a few at once, also behind one that fails", async () => {
  const sent: number[] = [];
  let open = 0;
  let most = 0;
  const all = aFewAtATime([...Array(20).keys()], async (item) => {
    open += 1;
    most = Math.max(most, open);
    // Keeps a send open over a timer turn; without it `most` would stay 1.
    await new Promise((resolve) => setTimeout(resolve));
    open -= 1;
    if (item === 1) throw new Error("refused");
    sent.push(item);
  });
  await expect(all).rejects.toThrow("refused");
  expect(sent).toHaveLength(19);
  expect(most).toBe(4);
});
