import { act, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import MainShell from "./MainShell";
import { signedInShell } from "./signedInShell";

vi.mock("../../people/wizard/ProfileWizard", () => ({ default: () => "Welcome" }));

test("each org welcomes people once, also when they come back from another one", async () => {
  signedInShell("web");
  const enter = (orgId: string, isComplete: boolean) =>
    act(async () => {
      AppContext.orgId = orgId;
      AppContext.wizardComplete = isComplete;
    });
  await enter("o1", false);
  renderWithTexts(
    <MemoryRouter>
      <MainShell>Stream</MainShell>
    </MemoryRouter>,
  );
  await screen.findByText("Welcome");
  // The last words stay until somebody has read them.
  await enter("o1", true);
  expect(screen.queryByText("Welcome")).toBeTruthy();
  await enter("o2", true);
  expect(screen.queryByText("Welcome")).toBeNull();
  await enter("o1", true);
  expect(screen.queryByText("Welcome")).toBeNull();
});
