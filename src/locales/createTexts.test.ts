/*
 * Checks where createTexts finds a text: first the language's catalogue, then the screen's
 * default, then English, and at last the id itself.
 */
import { expect, test } from "vitest";
import { createTexts } from "./createTexts";

const english = { "button.failed": "Failed", "dateSpan.d": "{count, plural, one {# day} other {# days}}" };
const german = { "button.yes": "Ja", "profile.step-1": "<span>Konto</span>" };
/**
 * Neither catalogue has the other's ids, so each case below can reach one source alone.
 */
const texts = createTexts("de", german, english);

test.each([
  { when: "the language has it", id: "button.yes", shown: "Ja" },
  { when: "a text holds markup", id: "profile.step-1", shown: "<span>Konto</span>" },
  { when: "the screen has a default", id: "button.failed", defaultMessage: "Not saved", shown: "Not saved" },
  { when: "only English has it", id: "button.failed", shown: "Failed" },
  { when: "it is no id but plain words", id: "Lock for", shown: "Lock for" },
])("shows $shown when $when", ({ id, defaultMessage, shown }) => {
  expect(texts.formatMessage({ id, defaultMessage })).toBe(shown);
});

test("an English text follows English plural rules in every language", () => {
  // Japanese has no "one" form; by its rules 1 would give "1 days".
  const japanese = createTexts("ja", {}, english);
  expect(japanese.formatMessage({ id: "dateSpan.d" }, { count: 1 })).toBe("1 day");
});
