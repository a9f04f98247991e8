import { act, fireEvent, screen } from "@testing-library/react";
import { Suspense, use } from "react";
import { BrowserRouter, Link, MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import MainShell from "./MainShell";
import { signedInShell } from "./signedInShell";

vi.mock("../../people/wizard/ProfileWizard", () => ({ default: () => "Welcome" }));

test("the welcome of an org stays until its last words are read, but not in another org", async () => {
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

function Place({ drawn }: { drawn: Promise<void> }) {
  const { pathname } = useLocation();
  if (pathname === "/next") use(drawn);
  return (
    <>
      <h1>{pathname}</h1>
      <Link to="/next">Next</Link>
      <Link to="/later">Later</Link>
    </>
  );
}

test("a menu that is opened while the next screen is being drawn stays open on it, and on no later one", async () => {
  signedInShell("web");
  let draw = () => {};
  const drawn = new Promise<void>((resolve) => {
    draw = resolve;
  });
  renderWithTexts(
    <BrowserRouter>
      <Suspense>
        <MainShell>
          <Place drawn={drawn} />
        </MainShell>
      </Suspense>
    </BrowserRouter>,
  );
  const press = (control: HTMLElement) => act(async () => fireEvent.click(control));
  await press(screen.getByText("Next"));
  await press(screen.getByRole("button", { name: "Menu" }));
  expect(screen.queryByText("/next")).toBeNull();
  await act(async () => draw());
  expect(screen.getByText("/next")).toBeTruthy();
  // A menu that closes takes no presses while it moves away.
  const { style } = screen.getByRole("dialog");
  expect(style.pointerEvents).toBe("");
  await press(screen.getByText("Later"));
  expect(style.pointerEvents).toBe("none");
});
