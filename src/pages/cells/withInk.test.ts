/*
 * Checks that opaque colours get readable text, that a chosen text colour stays, and that other
 * backgrounds add none.
 */
import { expect, test } from "vitest";
import { withInk } from "./withInk";

test.each([
  [{ background: "#00205b" }, "#ffffff"],
  [{ backgroundColor: "#e8edf3" }, "#000000"],
  [{ background: "#00205b", color: "gold" }, "gold"],
  [{ background: "transparent" }, undefined],
  [{ background: "url(lake.jpg)" }, undefined],
  [{}, undefined],
])("text on %o", (style, color) => {
  expect(withInk(style).color).toBe(color);
});
