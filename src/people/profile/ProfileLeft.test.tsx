import { configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { BrowserRouter, Link, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { fakeUsers } from "../users/fakeUsers";
import UserListRow from "../users/UserListRow";
import type { UserRecord } from "../users/UserRecord";
import ProfileLeft from "./ProfileLeft";
import UserProfileDialog from "./UserProfileDialog";

configure({ asyncUtilTimeout: 5000 });

const ann = "1c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const bob = "2c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

function Screen() {
  const { pathname } = useLocation();
  const [isOpen, setOpen] = useState(false);
  return (
    <main key={pathname}>
      <h1>{pathname}</h1>
      <Link to="/list">List</Link>
      <UserListRow
        user={{ id: ann, name: "Ann" } as UserRecord}
        label={{ title: ":name" }}
        onClick={() => setOpen(true)}
      />
      <UserAvatar id={bob} profilePopup />
      {isOpen && <UserProfileDialog open id={ann} close={() => setOpen(false)} />}
      <ProfileLeft />
    </main>
  );
}

test("whoever comes back finds the profile that led them on, but none that led to where it lay", async () => {
  Platform.initialize("web");
  AppContext.orgId = "org";
  AppContext.options = JSON.stringify({
    profile: { default: { actionConfig: [{ action: "profile" }], tabs: [] } },
  }) as never;
  fakePlatform({
    findUserById: { findUserById: [] },
    [`GET /profile-large/${ann}`]: () => new Response(""),
    dataStore: { dataStore: { entries: [], pageInfo: null, elapsedTime: 0 }, dataSchema: [] },
    user: fakeUsers([{ id: ann, name: "Ann" }]),
  });
  renderWithTexts(
    <BrowserRouter>
      <Screen />
    </BrowserRouter>,
  );
  const page = `/org/user/${ann}`;
  const goOn = async () => {
    await userEvent.click(screen.getByRole("button", { name: "Ann" }));
    await userEvent.click(await screen.findByRole("link", { name: "profile" }));
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    await screen.findByRole("heading", { name: page });
  };
  const comeBackAndClose = async () => {
    window.history.back();
    await screen.findByRole("dialog", { name: "Profile" });
    await userEvent.keyboard("{Escape}");
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  };
  await goOn();
  await comeBackAndClose();
  const row = () => screen.getByRole("button", { name: "Ann" });
  expect(document.activeElement).toBe(row());

  const face = () => screen.getByRole("button", { name: /Open profile/ });
  await userEvent.click(face());
  await userEvent.click(await screen.findByRole("link", { name: "profile" }));
  await screen.findByRole("heading", { name: `/org/user/${bob}` });
  await comeBackAndClose();
  expect(document.activeElement).toBe(face());

  // They had pressed Ann's face far below her row.
  await goOn();
  const place = vi.spyOn(Element.prototype, "getBoundingClientRect");
  place.mockReturnValue(new DOMRect(0, -900, 300, 40));
  await comeBackAndClose();
  expect(document.activeElement).not.toBe(row());
  place.mockRestore();

  await goOn();
  await goOn();
  await userEvent.click(screen.getByRole("link", { name: "List" }));
  await screen.findByRole("heading", { name: "/list" });
  window.history.back();
  await screen.findByRole("heading", { name: page });
  expect(screen.queryByRole("dialog")).toBeNull();
});
