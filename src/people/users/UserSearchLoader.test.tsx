import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "./fakeUsers";
import { PeopleStore } from "./PeopleStore";
import UserSearchLoader from "./UserSearchLoader";

test("everybody whom a query selects can be chosen, also behind the first page, and hours later without a line", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  let isOffline = false;
  fakePlatform({
    users: ({ variables: { after } }: FakeRequest) => {
      if (isOffline) return new Response("", { status: 503 });
      return after
        ? fakeUsers([{ id: "zoe", name: "Zoe" }])
        : fakeUsers([{ id: "ann", name: "Ann" }], { hasNextPage: true, endCursor: "1" });
    },
  });
  const open = () =>
    renderWithTexts(
      <UserSearchLoader query="all users">
        {(users) => <p>{users.map(({ name }) => name).join(", ")}</p>}
      </UserSearchLoader>,
    );
  const { unmount } = open();
  await screen.findByText("Ann, Zoe");
  unmount();
  vi.setSystemTime(Date.now() + 3 * 3_600_000);
  PeopleStore.list({ query: "given groups [coaches]" });
  isOffline = true;
  open();
  expect(await screen.findByText("Ann, Zoe")).toBeTruthy();
});
