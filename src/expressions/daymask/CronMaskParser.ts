import { Parser } from "../parser/Parser";
import { choice, many, type Rule, sequence, token } from "../parser/rules";

const dateParts = ["minute", "hour", "dayOfMonth", "month", "isoWeekday"] as const;
export type DatePart = (typeof dateParts)[number];

type FieldTest =
  | { kind: "*" }
  | { kind: "scalar"; value: number }
  | { kind: "series"; ls: number[] }
  | { kind: "range"; low: number; high: number };

/** One field of a day mask; `element` is the part of the date that it tests. */
export type CronMaskElement = FieldTest & { element?: DatePart };

const CronRange: Rule<FieldTest> = token(
  "range",
  /[ \t\n\r]*([0-9]+)-[ \t\n\r]*([0-9]+)/,
  (_all, low, high) => ({ kind: "range", low: Number(low), high: Number(high) }),
);

const CronSeries: Rule<FieldTest> = token(
  "series",
  /[ \t\n\r]*([0-9]+(?:,[ \t\n\r]*[0-9]+)+)/,
  (_all, numbers) => ({ kind: "series", ls: numbers!.split(",").map(Number) }),
);

const CronInteger = token("integer", /[ \t\n\r]*([0-9]+)/, (_all, digits) => Number(digits));

const CronElement: Rule<FieldTest> = choice(
  CronRange,
  CronSeries,
  sequence([" ", "*"], (): FieldTest => ({ kind: "*" })),
  sequence([CronInteger], (value): FieldTest => ({ kind: "scalar", value })),
);

const Cron = sequence([" ", many(CronElement), " "], (fields) =>
  fields.map((field, index): CronMaskElement => ({ ...field, element: dateParts[index] })),
);

export const CronMaskParser: Parser<CronMaskElement[]> = new Parser("Cron", Cron);
