import { act, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { Platform } from "../../core/support/Platform";
import StatisticsSource, { type StatisticsAnswer } from "./StatisticsSource";

const Shown = ({ query, results }: StatisticsAnswer) => (
  <p>{results ? `${query}: ${results.start}` : "none"}</p>
);

const source = (query: string) => (
  <StatisticsSource query={query}>
    <Shown />
  </StatisticsSource>
);

const statistics = (start: string) => ({
  queryStatistics: { start, end: null, operator: "all", users: [], results: [], elapsedTime: 1 },
});

beforeEach(() => {
  Platform.initialize("mobile");
  GraphClient.Instance.reset();
});
afterEach(() => vi.unstubAllGlobals());

test("only the latest query counts, and its answer stays when the next one fails", async () => {
  const answers = new Map<string, (answer: unknown) => void>();
  const platform = fakePlatform({
    queryStatistics: ({ variables }: { variables: { query: string } }) =>
      new Promise((resolve) => answers.set(variables.query, resolve)),
  });
  const view = render(source("a"));
  view.rerender(source("b"));
  await vi.waitFor(() => expect(answers.has("b")).toBe(true));
  view.rerender(source("c"));
  await vi.waitFor(() => expect(answers.has("c")).toBe(true));
  expect(platform.requests.map(({ variables }) => variables.query)).toEqual(["b", "c"]);

  await act(async () => answers.get("c")!(statistics("today")));
  await screen.findByText("c: today");
  await act(async () => answers.get("b")!(statistics("late")));
  platform.answers.queryStatistics = new Response("", { status: 500 });
  view.rerender(source("d"));
  await vi.waitFor(() => expect(platform.requests).toHaveLength(3));
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(screen.getByText("c: today")).toBeTruthy();
});
