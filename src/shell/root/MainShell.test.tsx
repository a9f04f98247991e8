import { act, fireEvent, screen } from "@testing-library/react";
import { Suspense, use } from "react";
import { BrowserRouter, Link, MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import type { OrgSessionData } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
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
  const { pathname, search } = useLocation();
  if (pathname === "/next") use(drawn);
  return (
    <>
      <h1>{pathname + search}</h1>
      <Link to="?open=1">Open</Link>
      <Link to="/next">Next</Link>
      <Link to="/later">Later</Link>
    </>
  );
}

/** Shows the shell on its way to the next screen, which is there once it is drawn. */
async function leaveForNext() {
  window.history.replaceState(null, "", "/");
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
  await press(screen.getByText("Next"));
  return () => act(async () => draw());
}

const press = (control: HTMLElement) => act(async () => fireEvent.click(control));

test("a menu that is opened while the next screen is being drawn stays open on it, and on no later one", async () => {
  const draw = await leaveForNext();
  await press(screen.getByRole("button", { name: "Menu" }));
  expect(screen.queryByText("/next")).toBeNull();
  await draw();
  expect(screen.getByText("/next")).toBeTruthy();
  // A menu that closes takes no presses while it moves away.
  const { style } = screen.getByRole("dialog");
  expect(style.pointerEvents).toBe("");
  await press(screen.getByText("Later"));
  expect(style.pointerEvents).toBe("none");
});

test("shortcuts that are opened while the next screen is being drawn keep the focus, without which they close", async () => {
  Object.assign(navigator, { userActivation: { hasBeenActive: true } });
  vi.spyOn(SessionService.Instance, "getRecipe").mockReturnValue([{ title: "Post", target: "post" }]);
  const draw = await leaveForNext();
  const shortcuts = await screen.findByRole("button", { name: "New" });
  shortcuts.focus();
  await press(shortcuts);
  await draw();
  await act(() => new Promise(requestAnimationFrame));
  expect(screen.getByText("/next")).toBeTruthy();
  expect(document.activeElement).toBe(shortcuts);
});

test("whoever goes by ear hears the heading of a screen that the menus don't name, also on the way back", async () => {
  Object.assign(navigator, { userActivation: { hasBeenActive: true } });
  const draw = await leaveForNext();
  await draw();
  const expectHeard = (heading: string) =>
    vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole("heading", { name: heading })));
  await expectHeard("/next");
  await press(screen.getByText("Open"));
  for (const former of ["/next", "/"]) {
    (document.activeElement as HTMLElement).blur();
    await act(async () => window.history.back());
    await expectHeard(former);
  }
  // On an iPhone, a pressed link doesn't take the focus.
  screen.getByRole("main").focus();
  await press(screen.getByText("Later"));
  await expectHeard("/later");
});

test("whoever presses the bell again by keyboard is led to their notifications again", async () => {
  signedInShell("web");
  vi.spyOn(SessionService.Instance, "hasOrg", "get").mockReturnValue(true);
  vi.spyOn(AppContext, "selfChannel", "get").mockReturnValue("own");
  window.history.replaceState(null, "", `/${AppContext.orgId}/chat/own`);
  renderWithTexts(
    <BrowserRouter>
      <MainShell>
        <h1>Notifications</h1>
      </MainShell>
    </BrowserRouter>,
  );
  const bell = screen.getByRole("button", { name: "My notifications" });
  bell.focus();
  await press(bell);
  expect(document.activeElement).toBe(screen.getByRole("heading", { name: "Notifications" }));
});

test("who looks somebody up in the middle of a text writes on", async () => {
  signedInShell("web");
  vi.spyOn(SessionService.Instance, "hasOrg", "get").mockReturnValue(true);
  renderWithTexts(
    <MemoryRouter>
      <MainShell>
        <textarea />
      </MainShell>
    </MemoryRouter>,
  );
  const text = screen.getByRole("textbox");
  text.focus();
  const search = screen.getByRole("button", { name: "Search" });
  fireEvent.pointerDown(search, { pointerType: "mouse", pressure: 0.5 });
  search.focus();
  await press(search);
  const field = await screen.findByRole("textbox", { name: "Search" });
  await act(async () => fireEvent.keyDown(field, { key: "Escape" }));
  expect(document.activeElement).toBe(text);
});

test.each([
  ["/O/roster/team/s0", "My team"],
  ["/O/chat/c1", "Chat"],
  ["/about", "About"],
  ["/O/page/other/p2", ""],
  ["/O/chat/own", ""],
])("the screen at %s is called %j, as the menu calls it", (address, name) => {
  signedInShell("web");
  const secondary = [
    { title: "My page", target: "page", options: { page: "p1" } },
    { title: "My team", target: "roster", name: "team" },
  ];
  const document = JSON.stringify({ primary: [{ title: "chat", target: "chat" }], secondary });
  const org = [{ id: "O", name: "Org", role: "user", options: "{}" }];
  SessionService.Instance.processData({ org, menu: [{ document }] } as unknown as OrgSessionData);
  vi.spyOn(AppContext, "selfChannel", "get").mockReturnValue("own");
  renderWithTexts(
    <MemoryRouter initialEntries={[address]}>
      <MainShell>Screen</MainShell>
    </MemoryRouter>,
    { "system-menu.about": "About" },
  );
  expect(screen.getByRole("main").getAttribute("aria-label") ?? "").toBe(name);
});
