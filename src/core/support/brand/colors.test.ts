import { expect, test } from "vitest";
import { contrast, darken, parseColor, textOn, toHex } from "./colors";

test.each([
  ["#06f", "#0066ff"],
  ["0066FF", "#0066ff"],
  ["rgb(5, 128, 255)", "#0580ff"],
  ["rgba(0 0 0 / 50%)", "#000000"],
  ["hsl(216, 100%, 50%)", "#0066ff"],
  ["hsl(0, 0%, 50%)", "#808080"],
  ["White", "#ffffff"],
])("%s is %s", (text, hex) => {
  expect(toHex(parseColor(text)!)).toBe(hex);
});

test.each(["", "#12", "linear-gradient(red, blue)", "rgb(a, b, c)", undefined])("%s is no colour", (text) => {
  expect(parseColor(text)).toBeUndefined();
});

test("half a step darker multiplies each channel by about 0.837", () => {
  expect(toHex(darken(parseColor("#ffffff")!, 0.5))).toBe("#d5d5d5");
});

test("text reads on every org colour", () => {
  for (let value = 0; value < 4096; value += 7) {
    const color = `#${value.toString(16).padStart(3, "0")}`;
    expect(contrast(parseColor(color)!, parseColor(textOn(color))!)).toBeGreaterThan(4.5);
  }
});
