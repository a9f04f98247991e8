import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import UserListRow from "./UserListRow";

const id = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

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
