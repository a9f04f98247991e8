import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { NativeBridge } from "../../core/device/NativeBridge";
import type { OrgSessionData } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { signedInShell } from "../root/signedInShell";
import DrawerMenu from "./DrawerMenu";
import TabMenu from "./TabMenu";

function open(role: string, primary?: object[]) {
  SessionService.Instance.processData({
    org: [{ id: "O", name: "Org", role, options: "{}" }],
    menu: primary ? [{ document: JSON.stringify({ primary }) }] : [],
  } as unknown as OrgSessionData);
}

beforeEach(() => {
  signedInShell("web");
});

test.each([
  ["admin", "/O/admin/home"],
  ["user", undefined],
])(
  "the menu of an org without entries leads somebody with the role %s to the console at %s",
  (role, path) => {
    open(role);
    renderWithTexts(
      <MemoryRouter>
        <DrawerMenu show toggle={() => {}} />
      </MemoryRouter>,
    );
    expect(screen.queryByText("Administration")?.closest("a")?.getAttribute("href")).toBe(path);
  },
);

test("the tabs of an org without menus have names that people read", () => {
  open("user");
  renderWithTexts(
    <MemoryRouter>
      <TabMenu />
    </MemoryRouter>,
  );
  for (const name of ["Stream", "Calendar", "Chat"]) screen.getByText(name);
});

test("a tab that is a link opens its address", () => {
  const openUrl = vi.spyOn(NativeBridge, "openUrl").mockImplementation(() => {});
  open("user", [{ title: "Shop", target: "link", options: { url: "https://shop.test" } }]);
  renderWithTexts(
    <MemoryRouter>
      <TabMenu />
    </MemoryRouter>,
  );
  fireEvent.click(screen.getByRole("tab", { name: "Shop" }));
  expect(openUrl).toHaveBeenCalledWith("https://shop.test", true);
});
