/** Patterns with which dates are stored, sent and matched. */
export const DateFormats = {
  Database: "YYYY-MM-DD",
  MatchDay: "YYYY-MM-DD",
  MatchIsoWeek: "GGGG-WW",
  /** The ISO year with the language's own week number. */
  MatchWeek: "GGGG-ww",
  MatchQuarter: "YYYY-Q",
} as const;
