import { act, configure, screen, waitFor } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { EventBus } from "../../core/support/EventBus";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "./fakeUsers";
import UserListRow from "./UserListRow";
import UserQueryLoader from "./UserQueryLoader";

const id = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

configure({ asyncUtilTimeout: 5000 });
afterEach(() => vi.unstubAllGlobals());

test("a list gets the answer to its newest question only, and again when user lists reload", async () => {
  const answers: Record<string, (answer: object) => void> = {};
  const platform = fakePlatform({
    users: ({ variables }: FakeRequest) =>
      new Promise<object>((resolve) => {
        answers[variables.query] = resolve;
      }),
  });
  const result = vi.fn();
  const list = (query: string, ready = true) => (
    <UserQueryLoader query={query} ready={ready} result={result} />
  );
  const answer = (query: string) => act(async () => answers[query]!(fakeUsers([], {}, query.length)));
  const asked = (count: number) => waitFor(() => expect(platform.named("users")).toHaveLength(count));

  const view = renderWithTexts(list("old"));
  await asked(1);
  view.rerender(list("newer"));
  await asked(2);
  await answer("newer");
  await answer("old");
  await waitFor(() => expect(result).toHaveBeenCalled());
  expect(result.mock.calls.map(([connection]) => connection.elapsedTime)).toEqual([5]);

  view.rerender(list("newest", false));
  await act(async () => EventBus.sendImmediately(EventBus.SystemUserListRefresh));
  await asked(3);
  expect(platform.named("users")[2]!.variables).toMatchObject({ query: "newer", first: 100 });
  view.rerender(list("newest"));
  await asked(4);
  expect(platform.named("users")[3]!.variables.query).toBe("newest");
});

test("a row fills in the values of the user's document when they arrive", async () => {
  const unset = { userId: null, updatedAt: null, createdAt: null, schemaRevision: null, schemaId: null };
  const entry = (entryId: string, text: string) => ({ id: entryId, text, ...unset });
  const entries = [entry("1", "{}"), entry("2", '{"about":{"club":"Blue"}}')];
  fakePlatform({ dataStore: { dataStore: { entries, pageInfo: null, elapsedTime: 0 }, dataSchema: [] } });
  vi.spyOn(console, "error").mockImplementation(() => {});
  const label = {
    title: ":first",
    description: "{club}",
    attributes: [{ key: "club", source: "about.club" }],
  };
  renderWithTexts(<UserListRow user={{ id, first: "<b>Ann</b>" }} label={label} />);
  expect(screen.getByText("<b>Ann</b>")).toBeTruthy();
  expect(screen.getByText("----")).toBeTruthy();
  expect(await screen.findByText("Blue")).toBeTruthy();
});
