/** How fast org documents are evaluated: conditions, templates and chart folds. */
import { readBuildSettings } from "../build-settings";
import { milliseconds } from "./milliseconds";
import type { Row } from "./Row";

/**
 * Seven conditions of different forms, so one round evaluates seven. Adding one changes the mix
 * that the rate stands for.
 */
const conditions = [
  "user is admin",
  "user group includes [coaches]",
  "profile.age < 30",
  "#platform not web",
  "#version >= 3.0.0",
  "values.field is 'something'",
  "values.count exists and user is self",
];

const templates = [
  "Hi {first, nick}",
  "{count|numeral:0.00} kg",
  "{count >= 3 ? 'many' : 'few'} on {day|date}",
];

export default async function expressions(): Promise<Row[]> {
  // The page's build puts the settings in place; here there is no build.
  Object.assign(globalThis, { __BUILD_SETTINGS__: readBuildSettings({}) });
  // Imported after the settings are in place, because a static import would run before the
  // assignment above.
  const { RuleEngine } = await import("../src/expressions/conditions/RuleEngine");
  const { TemplateRenderer } = await import("../src/expressions/templates/TemplateRenderer");
  const { ChartCompute } = await import("../src/expressions/charts/ChartCompute");

  // The names match those used in the conditions and templates above, so most of these find a
  // value.
  const values = { field: "something", count: 4, nick: "Jo", day: "2024-03-09" };
  const context = { userId: "me", values };
  const rounds = 10_000;
  const conditionTime = milliseconds(() => {
    for (let round = 0; round < rounds; round++) {
      for (const condition of conditions) RuleEngine.run(condition, context);
    }
  });

  const templateTime = milliseconds(() => {
    // The index walks through the three templates in turn, so the time is for 1,000 renderings and
    // not for 1,000 of each.
    for (let index = 0; index < 1000; index++) {
      TemplateRenderer.run(templates[index % templates.length], { id: "me" }, values);
    }
  });

  // Date.UTC carries surplus days into later months: index 31 becomes 1 February 2022, and index
  // 999 becomes 26 September 2024. That makes 1,000 days of 100 dispatches. The score repeats
  // every ten, so all dispatches of a day share one: 4 January 2022 has 100 times 3, a sum of 300.
  const dispatches = Array.from({ length: 100_000 }, (_, index) => ({
    when: new Date(Date.UTC(2022, 0, 1 + (index % 1000))).toISOString().slice(0, 10),
    userId: `user${index % 50}`,
    values: { score: index % 10 },
  }));
  // Takes the pick as a parameter, so that a plain path and an expression run over the same
  // dispatches. Every round gets a new ChartCompute and thus begins without state held in an
  // earlier instance.
  const foldTime = (pick: string) =>
    milliseconds(() => {
      new ChartCompute().processConnection({ pick, apply: "sum(ls)" }, dispatches, {
        timeSeries: "YYYY-MM-DD",
      });
    });

  // A round has seven conditions, so 10,000 rounds make 70,000. The rate of 200,000 a second is
  // reached when they take 350 ms.
  return [
    {
      what: "conditions parsed and evaluated a second",
      value: Math.round((rounds * conditions.length * 1000) / conditionTime).toLocaleString("en"),
      reach: "200,000",
    },
    { what: "1,000 templates", value: `${templateTime.toFixed(1)} ms`, reach: "20 ms" },
    {
      what: "100,000 dispatches into a time series",
      value: `${foldTime("values.score").toFixed(0)} ms`,
      reach: "150 ms",
    },
    {
      what: "the same, picking by an expression",
      value: `${foldTime("values.score * 2 + 1").toFixed(0)} ms`,
      reach: "150 ms",
    },
  ];
}
