import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import StatisticsSource from "./StatisticsSource";

const source = (query: string) => (
  <StatisticsSource query={query}>{({ start }) => <p>{start}</p>}</StatisticsSource>
);

const statistics = (start: string) => ({
  queryStatistics: { start, end: null, operator: "all", users: [], results: [], elapsedTime: 1 },
});

beforeEach(() => {
  Platform.initialize("mobile");
  GraphClient.Instance.reset();
});

test("only the latest query counts, and its answer stays when the next one fails", async () => {
  const answers = new Map<string, (answer: unknown) => void>();
  const platform = fakePlatform({
    queryStatistics: ({ variables }: { variables: { query: string } }) =>
      new Promise((resolve) => answers.set(variables.query, resolve)),
  });
  const view = renderWithTexts(source("a"));
  for (const query of ["b", "c"]) {
    view.rerender(source(query));
    await vi.waitFor(() => expect(answers.has(query)).toBe(true));
  }
  await act(async () => answers.get("c")!(statistics("today")));
  await screen.findByText("today");
  await act(async () => answers.get("b")!(statistics("late")));
  platform.answers.queryStatistics = new Response("", { status: 500 });
  view.rerender(source("d"));
  await vi.waitFor(() => expect(platform.requests).toHaveLength(4));
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(screen.getByText("today")).toBeTruthy();
});
