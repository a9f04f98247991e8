import { act, configure, renderHook, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import ActiveProgressList from "./ActiveProgressList";
import { fieldsAsText } from "./AdminTab";
import EditTab from "./EditTab";
import ProfileTabs from "./ProfileTabs";
import SelfTab from "./SelfTab";
import { saveProfilePicture } from "./saveProfilePicture";
import { statisticsRows } from "./statisticsRows";
import { useEditedPicture } from "./useEditedPicture";

const closings: (() => void)[] = [];
vi.mock("./ProfileEditDialog", () => ({
  default: function Dialog({ close }: { close: () => void }) {
    const [count] = useState(() => closings.push(close));
    return `${count} opened`;
  },
}));
configure({ asyncUtilTimeout: 5000 });

const me = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const other = "1c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

const onScreen = (element: React.ReactNode) => <MemoryRouter>{element}</MemoryRouter>;
const show = (element: React.ReactNode) => {
  renderWithTexts(onScreen(element));
  return userEvent.setup();
};

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  Platform.initialize("web");
  AppContext.profile = { id: me, name: "Ann", image: "old" };
  AppContext.role = "member";
});

test.each([
  { viewer: "a member on the own profile", role: "member", id: me, shown: ["All", "Mine", "Both"] },
  { viewer: "a member", role: "member", id: other, shown: ["All", "Others"] },
  { viewer: "an admin", role: "admin", id: other, shown: ["All", "Others", "Both", "Admins", "Ruled"] },
])("the tabs that $viewer sees", async ({ role, id, shown }) => {
  AppContext.role = role;
  AppContext.options = JSON.stringify({
    profile: {
      default: {
        tabs: [
          { title: "All", display: "activity" },
          { title: "Mine", show: "self" },
          { title: "Others", show: "other" },
          { title: "Both", show: "self-or-admin" },
          { title: "Admins", show: "admin", display: "no such kind" },
          { title: "Ruled", show: "self", condition: "user is admin" },
        ],
      },
    },
  }) as never;
  const user = show(<ProfileTabs id={id} user={{ id }} />);
  expect(screen.getAllByRole("tab").map(({ textContent }) => textContent)).toEqual(shown);
  await screen.findByText("TabActivity");
  await user.click(screen.getAllByRole("tab").at(-1)!);
  expect(screen.queryByText("TabActivity")).toBeNull();
});

test("a save that ends late closes its own dialog alone", async () => {
  const user = show(<SelfTab onEdit={() => {}} />);
  const edit = () => user.click(screen.getByRole("button", { name: "Edit profile" }));
  await edit();
  await screen.findByText("1 opened");
  const [closeFirst] = closings;
  act(() => closeFirst!());
  expect(screen.queryByText("1 opened")).toBeNull();
  await edit();
  act(() => closeFirst!());
  expect(screen.getByText("2 opened")).toBeTruthy();
});

test("whoever turns out to be in another group has that group's tabs, and a chosen one stays otherwise", async () => {
  const profile = (...titles: string[]) => ({ tabs: titles.map((title) => ({ title, show: "always" })) });
  AppContext.options = JSON.stringify({
    profile: { default: profile("Guest"), clients: profile("Plan", "Diary") },
  }) as never;
  const of = (...groups: string[]) => <ProfileTabs id={other} user={{ id: other, groups }} />;
  const { rerender } = renderWithTexts(onScreen(of("guests")));
  expect(screen.getByRole("tab", { selected: true }).textContent).toBe("Guest");
  rerender(onScreen(of("clients", "guests")));
  expect(screen.getByRole("tab", { selected: true }).textContent).toBe("Plan");
  await userEvent.click(screen.getByRole("tab", { name: "Diary" }));
  const now = of("runners", "clients");
  rerender(onScreen(now));
  expect(screen.getByRole("tab", { selected: true }).textContent).toBe("Diary");
  // An admin gives one of the groups tabs of its own meanwhile.
  AppContext.options = JSON.stringify({ profile: { runners: profile("Runs") } }) as never;
  rerender(onScreen(<ProfileTabs {...now.props} />));
  expect(screen.getByRole("tab", { selected: true }).textContent).toBe("Diary");
});

test("edited details are sent once for each place, and again after a refusal", async () => {
  const schema = { properties: { about: { properties: { since: { title: "Since" } } } } };
  const platform = fakePlatform({
    dataStore: {
      dataStore: { entries: [{ id: "s", text: '{"about":{"since":""}}' }] },
      dataSchema: [{ id: "g", entity: "graph:user", text: JSON.stringify(schema) }],
    },
    updateDataStoreList: { updateDataStoreList: { result: false, records: 0 } },
  });
  const user = show(
    <EditTab
      id={other}
      margin="400px"
      onEdit={() => {}}
      options={{ lines: [{ source: "about.since", capture: "date" }] }}
    />,
  );
  await user.type(await screen.findByRole("textbox", { name: "Since" }), "5 May 2025");
  await user.click(screen.getByRole("button", { name: "Save" }));
  await user.click(await screen.findByRole("button", { name: "Errors" }));
  await waitFor(() => expect(platform.named("updateDataStoreList")).toHaveLength(2));
  expect(platform.named("updateDataStoreList")[1]!.variables.tuples).toEqual([
    { path: "$.about.since", value: '"2025-05-05"' },
  ]);
});

test("a detail's default doesn't come back while somebody writes another one", async () => {
  const schema = { properties: { sport: { title: "Sport", default: "Go" } } };
  fakePlatform({
    dataStore: {
      dataStore: { entries: [{ id: "s", text: "{}" }] },
      dataSchema: [{ id: "g", entity: "graph:user", text: JSON.stringify(schema) }],
    },
  });
  const user = show(
    <EditTab id={other} margin="400px" onEdit={() => {}} options={{ lines: [{ source: "sport" }] }} />,
  );
  const input = await screen.findByRole<HTMLInputElement>("textbox", { name: "Sport" });
  await user.type(input, "{Backspace}{Backspace}Swimming");
  expect(input.value).toBe("Swimming");
});

test("a picture counts as changed only when the server took it", async () => {
  const platform = fakePlatform({
    updateProfileImage: { updateProfileImage: { result: false } },
    profileOnly: { profile: null },
  });
  await expect(saveProfilePicture(me, "new")).rejects.toThrow();
  expect(AppContext.profile).toMatchObject({ name: "Ann", image: "old" });
  expect(ProfilePictureCache.fromCacheLarge(me)).toBeUndefined();

  platform.answers.updateProfileImage = { updateProfileImage: { result: true } };
  await saveProfilePicture(me, "new");
  expect(AppContext.profile).toMatchObject({ name: "Ann", image: "new" });
  expect(ProfilePictureCache.fromCache(me)).toBe("new");
});

test.each([
  { answer: "fails", status: 500, isComplete: false },
  { answer: "is none", status: 404, isComplete: true },
])("nothing can be stored in place of a picture whose reading $answer", async ({ status, isComplete }) => {
  vi.stubGlobal("fetch", async () => new Response("", { status }));
  const { result } = renderHook(() => useEditedPicture(other));
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current).toMatchObject({ image: undefined, stored: { isComplete } });
});

test("statistics add up the trackers of a line", () => {
  const results = [
    { trackerHandle: "meal", trackerName: "Meal", count: 3 },
    { trackerHandle: "water", trackerName: "Water", count: 4 },
  ];
  const lines = [
    { title: "Food", handles: ["meal", "water"] },
    { title: "Sleep", handles: ["sleep"] },
  ];
  expect(statisticsRows(results, lines).map(({ count }) => count)).toEqual([7, 0]);
  expect(statisticsRows(results).map(({ title }) => title)).toEqual(["Meal", "Water"]);
});

test("a program without a cohort goes by its own name", async () => {
  const program = { id: "p", programKind: "run", baseName: "Run", startDate: "2025-05-05", duration: 7 };
  const unset = { trainers: null, state: null, cohortName: null, cohortId: null, mode: null, role: null };
  fakePlatform({ userInProgress: { userInProgress: [{ ...program, ...unset }] } });
  show(<ActiveProgressList userId={other} />);
  expect((await screen.findByText(/^Run/)).textContent).toMatch(
    /^Run \[---\] 2025-05-05 \| day \d+ Trainers: $/,
  );
});

test("missing names leave no comma behind", () => {
  expect(fieldsAsText({ id: me, last: "Lee", first: "Ann" }, "last,first")).toBe("Lee, Ann");
  expect(fieldsAsText({ id: me, last: "Lee" }, "last,first")).toBe("Lee");
});
