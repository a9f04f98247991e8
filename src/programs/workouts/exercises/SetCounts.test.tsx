import { afterEach, expect, test } from "vitest";
import { spokenLanguage } from "../../../core/support/platform/spokenLanguage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import SetCounts from "./SetCounts";

afterEach(() => {
  spokenLanguage.code = "en";
});

test.each([
  { language: "en", weight: "12.5", reads: "12.5 KG" },
  { language: "de", weight: "12.5", reads: "12,5 KG" },
  { language: "en", weight: "12,5", reads: "12.5 KG" },
])("$weight read $reads in $language", ({ language, weight, reads }) => {
  spokenLanguage.code = language;
  const profile = { high: 8, countUnit: "repetitions-weight", weight };
  const { container } = renderWithTexts(<SetCounts profile={profile} />);
  expect(container.textContent).toContain(reads);
});
