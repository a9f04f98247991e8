import { expect, test } from "vitest";
import { conditionTexts } from "./conditionTexts";

test.each([
  {
    when: "nothing is stored",
    stored: undefined,
    texts: ["Start time | right away", "None", "10 min prior"],
  },
  {
    when: "the delay is 0",
    stored: { condition: "reminder", updateCondition: "always", reminderDelay: 0 },
    texts: ["Start time | right away", "Always notify updates", "10 min prior"],
  },
  {
    when: "the time is midnight",
    stored: {
      condition: "specified_time",
      updateCondition: "notify",
      reminderDt: 0,
      reminderTz: "Asia/Tokyo",
    },
    texts: ["Specified time reminder", "Updates within 1 day", undefined, "Midnight", "Asia/Tokyo"],
  },
  {
    when: "values are left of another condition",
    stored: {
      condition: "now",
      updateCondition: "none",
      reminderDelay: 5,
      reminderDt: 60,
      reminderTz: "UTC",
    },
    texts: ["Right away", "None"],
  },
])("a rule's row when $when", ({ stored, texts }) => {
  expect(conditionTexts(stored)).toEqual([...texts, ...Array(5 - texts.length).fill(undefined)]);
});
