import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import UserSearchResults from "./UserSearchResults";

test.each([
  { answer: "no list", users: null },
  { answer: "a list without entries", users: { pageInfo: null, entries: null, elapsedTime: null } },
  { answer: "an empty list", users: { pageInfo: null, entries: [], elapsedTime: null } },
])("whoever finds nobody is told so, where the platform has $answer for that", async ({ users }) => {
  fakeSession();
  fakePlatform({ users: { users } });
  renderWithTexts(<UserSearchResults filter="ann" />);
  expect(await screen.findByText("None found")).toBeTruthy();
});
