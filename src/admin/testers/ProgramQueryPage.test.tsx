import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { EmptyPageInfo } from "../../core/server/EmptyPageInfo";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ProgramQueryPage from "./ProgramQueryPage";

test("a count asks for the number alone, which stays while the next query is typed", async () => {
  fakeSession("web");
  const platform = fakePlatform({
    programCountQuery: { programCountQuery: { count: 48211, entity: "program" } },
    programQuery: { programQuery: { elapsedTime: 1, pageInfo: EmptyPageInfo, entries: [] } },
  });
  const user = userEvent.setup();
  renderWithTexts(<ProgramQueryPage />);
  await user.type(screen.getByRole("textbox"), "all users");
  await user.click(screen.getByRole("button", { name: "count" }));
  await user.click(screen.getByRole("button", { name: "Query" }));
  await screen.findByText("48,211");
  await user.type(screen.getByRole("textbox"), ", all");
  screen.getByText("48,211");
  expect(platform.requests.map(({ operation }) => operation)).toEqual(["programCountQuery"]);
  await user.click(screen.getByRole("button", { name: "stream" }));
  await screen.findByText("None found");
  expect(platform.named("programQuery")[0]?.variables.query).toBe("all users");
});
