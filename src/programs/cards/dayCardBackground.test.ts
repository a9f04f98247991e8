import { expect, test } from "vitest";
import { readProgramPlan } from "../../core/programs/readProgramPlan";
import { setDateLanguage } from "../../core/support/dates/dates";
import { dayCardBackground } from "./dayCardBackground";

test.each([undefined, "", "YYYY/DDD"])(
  "the day's picture of a series whose dates are written as %j",
  (format) => {
    const cards = { path: "https://pictures.example/$date.jpg", format };
    const jsonBase = readProgramPlan(JSON.stringify({ options: { cards } }), "series");
    const { backgroundImage } = dayCardBackground("2026-12-29", undefined, undefined, [{ jsonBase }]);
    expect(backgroundImage).toContain(`/${format ? "2026/363" : "2026-12-29"}.jpg`);
  },
);

test("a picture a week changes with the weeks of the member's language, as the series' turns do", async () => {
  await setDateLanguage("sv");
  const jsonBase = { options: { cards: { path: "https://pictures.example/$date.jpg", format: "YYYY-ww" } } };
  const { backgroundImage } = dayCardBackground("2026-12-29", undefined, undefined, [{ jsonBase }]);
  await setDateLanguage("en");
  expect(backgroundImage).toContain("/2026-53.jpg");
});
