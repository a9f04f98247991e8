import { configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { BrowserRouter, MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ProfileConfig } from "../../core/org/OrgConfig";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Platform } from "../../core/support/platform/Platform";
import { ChannelId } from "../../core/support/records/ChannelId";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { FollowingCache } from "../users/FollowingCache";
import { fakeUsers } from "../users/fakeUsers";
import UserActionBar from "./UserActionBar";
import UserProfileDialog from "./UserProfileDialog";
import UserProfileHeader from "./UserProfileHeader";

vi.mock("../wizard/ProfileWizard", () => ({
  default: ({ onClose }: { onClose: () => void }) => (
    <button type="button" onClick={onClose}>
      Finish
    </button>
  ),
}));
configure({ asyncUtilTimeout: 5000 });

const me = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const other = "1c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const contact = { email: "ann@demo.test", mobile: "tel:+14155550100" };

const show = (element: React.ReactNode) => renderWithTexts(<MemoryRouter>{element}</MemoryRouter>);

beforeEach(() => {
  Platform.initialize("web");
  AppContext.profile = { id: me } as typeof AppContext.profile;
  AppContext.orgId = "org";
  AppContext.groups = ["coaches"];
});
afterEach(() => FollowingCache.Instance.clear());

const all = ["mobile", "email", "follow", "profile", "managedChannel", "chat", "dance"];
const actionConfig = all.map((action) => ({ action }));
const named = (...actions: string[]) => actions.map((action) => ({ action }));

test.each<{ when: string; template: ProfileConfig; id?: string; person?: object; shown: string[] }>([
  { when: "everything is there", template: { actionConfig }, shown: all.slice(0, 6) },
  { when: "it is me", template: { actionConfig: named("chat", "follow") }, id: me, shown: ["follow"] },
  {
    when: "there is no address",
    template: { actionConfig: named("mobile", "email") },
    person: { email: null, mobile: null },
    shown: ["mobile"],
  },
  {
    when: "a condition fails or can't be read",
    template: {
      actionConfig: [
        { action: "chat", condition: "user is admin" },
        { action: "email", condition: "((" },
        { action: "profile", condition: "" },
      ],
    },
    shown: ["profile"],
  },
  {
    when: "older documents name the buttons by the viewer's groups",
    template: { actions: ["chat"], actionsByGroup: { coaches: ["email", "chat"] }, actionConfig },
    shown: ["email", "chat"],
  },
])("contact buttons when $when: $shown", ({ template, id = other, person, shown }) => {
  fakePlatform({});
  const { container } = show(<UserActionBar id={id} template={template} {...contact} {...person} />);
  const buttons = [...container.querySelectorAll(".contact-button")];
  expect(buttons.map((button) => button.getAttribute("aria-label"))).toEqual(shown);
});

test("contact buttons lead to the direct channel, the page, the phone and the mail program", () => {
  show(<UserActionBar id={other} template={{ actionConfig }} {...contact} />);
  const address = (name: string) => screen.getByRole("link", { name }).getAttribute("href");
  expect(["chat", "profile", "mobile", "email"].map(address)).toEqual([
    `/org/chat/${ChannelId.xorUid(me, other)}/directs`,
    `/org/user/${other}`,
    "tel:+14155550100",
    "mailto:ann@demo.test",
  ]);
});

test("whoever goes to the chat from a profile leaves the dialogs around it", async () => {
  const close = vi.fn();
  show(
    <ResponsiveDialog open title="Search" close={() => close("search")}>
      <ResponsiveDialog open title="Members" close={() => close("members")}>
        <UserActionBar id={other} template={{ actionConfig }} />
      </ResponsiveDialog>
    </ResponsiveDialog>,
  );
  await userEvent.click(screen.getByRole("link", { name: "chat" }));
  expect(close.mock.calls).toEqual([["members"], ["search"]]);
});

test("the chat in which somebody looks at a profile stays one step of the way back", async () => {
  const chat = `/org/chat/${ChannelId.xorUid(me, other)}`;
  window.history.replaceState(null, "", chat);
  const { length } = window.history;
  renderWithTexts(
    <BrowserRouter>
      <UserActionBar id={other} template={{ actionConfig }} />
    </BrowserRouter>,
  );
  await userEvent.click(screen.getByRole("link", { name: "chat" }));
  expect(window.location.pathname).toBe(`${chat}/directs`);
  expect(window.history.length).toBe(length);
});

test("the star follows a tap at once, and goes back when the server refuses", async () => {
  let refuse = () => {};
  fakePlatform({
    followUser: () =>
      new Promise<object>((resolve) => {
        refuse = () => resolve({ followUser: { result: false, error: null } });
      }),
  });
  show(<UserActionBar id={other} template={{ actionConfig }} />);
  const star = screen.getByRole("button", { name: "follow" });
  const isPressed = () => star.getAttribute("aria-pressed");
  await userEvent.click(star);
  expect(isPressed()).toBe("true");
  await waitFor(() => {
    refuse();
    expect(isPressed()).toBe("false");
  });
});

test("after the own profile was edited, its lines come from the server again", async () => {
  let title = "Old";
  const user = () => ({ id: me, name: "Ann", email: title });
  fakePlatform({
    findUserById: { findUserById: [] },
    [`GET /profile-large/${me}`]: () => new Response(""),
    dataStore: { dataStore: { entries: [], pageInfo: null, elapsedTime: 0 }, dataSchema: [] },
    user: () => fakeUsers([user()]),
  });
  show(<UserProfileHeader userId={me} user={user()} />);
  expect(await screen.findByText("Old")).toBeTruthy();
  title = "New";
  await userEvent.click(screen.getByRole("button", { name: "Edit profile" }));
  await userEvent.click(await screen.findByRole("button", { name: "Finish" }));
  expect(await screen.findByText("New")).toBeTruthy();
  expect(screen.queryByText("Old")).toBeNull();
});

test("a dispatch leads to its author's profile, and one that is gone to none", async () => {
  let entries: object[] = [];
  const platform = fakePlatform({
    dispatch: () => ({ dispatches: { entries } }),
    findUserById: { findUserById: [] },
    dataStore: { dataStore: { entries: [], pageInfo: null, elapsedTime: 0 }, dataSchema: [] },
    user: fakeUsers([{ id: other, name: "Ann" }]),
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
  show(<UserProfileDialog open dispatch="0c7e1f3a-5b6d-4e8f-9a0b-000000000001" />);
  await waitFor(() => expect(platform.named("dispatch")).toHaveLength(1));
  expect(screen.queryByRole("dialog")).toBeNull();

  entries = [{ id: "1", userId: other }];
  show(<UserProfileDialog open id={me} dispatch="0c7e1f3a-5b6d-4e8f-9a0b-000000000002" />);
  expect(await screen.findByText("Ann")).toBeTruthy();
});
