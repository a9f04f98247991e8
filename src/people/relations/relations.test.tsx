import { act, configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
// Loaded beforehand: on a busy machine that takes longer than the test itself.
import "../../ui/forms/dates/DateField";
import CreateRelatedUserScreen from "./CreateRelatedUserScreen";
import EditRelatedUserScreen from "./EditRelatedUserScreen";
import RelationsScreen from "./RelationsScreen";
import { relatedSide } from "./relatedSide";
import { UserRelationService } from "./UserRelationService";

configure({ asyncUtilTimeout: 5000 });

const me = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const child = "1c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

const show = (element: React.ReactNode) => {
  renderWithTexts(element);
  return userEvent.setup();
};
const button = (name: string) => screen.getByRole("button", { name });

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  Platform.initialize("web");
  AppContext.profile = { id: me };
});

test.each([
  { fromId: me, toId: child, fromIdOrg: "o", toIdOrg: null, isInOrg: false, kind: "child" },
  { fromId: child, toId: me, fromIdOrg: "o", toIdOrg: null, isInOrg: true, kind: "parent" },
])("the related person of $fromId → $toId", ({ isInOrg, kind, ...sides }) => {
  expect(relatedSide({ ...sides, relation: "child" }, me)).toEqual({ id: child, kind, isInOrg });
});

test("a new person needs a name and a gender, and a refusal can be tried again at once", async () => {
  const close = vi.fn();
  const platform = fakePlatform({
    userRelations: { userRelations: [] },
    createRelatedUser: { createRelatedUser: { result: false, id: null } },
  });
  const user = show(
    <CreateRelatedUserScreen
      close={close}
      groups={[
        { display: "Zoo", value: "zoo" },
        { display: "Ants", value: "ants" },
      ]}
    />,
  );
  await user.type(await screen.findByRole("textbox", { name: "First name" }), "Noah");
  await user.type(screen.getByRole("textbox", { name: "Last name" }), "Lee");
  expect(button("Create")).toHaveProperty("disabled", true);
  await user.click(await screen.findByRole("radio", { name: "Male" }));
  expect(button("Create")).toHaveProperty("disabled", false);
  await user.type(screen.getByRole("textbox", { name: "Date of birth" }), "5 May 2014");
  await user.tab();

  await user.click(button("Create"));
  await screen.findByText("Error creating Noah, please try again");
  expect(platform.named("createRelatedUser")[0]!.variables).toMatchObject({
    first: "Noah",
    relation: "child",
    dob: "2014-05-05",
    groupHandle: "zoo",
  });
  platform.answers.createRelatedUser = { createRelatedUser: { result: true, id: child } };
  await user.click(button("Create"));
  await waitFor(() => expect(close).toHaveBeenCalledWith(true));
});

test("the back key leads from a new person to the list, and what was typed waits", async () => {
  fakePlatform({ userRelations: { userRelations: [] } });
  const user = show(<RelationsScreen />);
  await user.click(button("Add"));
  await user.type(await screen.findByRole("textbox", { name: "First name" }), "Noah");
  act(() => void document.dispatchEvent(new Event("backbutton")));
  await user.click(button("Add"));
  expect(await screen.findByRole("textbox", { name: "First name" })).toHaveProperty("value", "Noah");
});

test("the blank that a phone puts behind a name is not stored, but one in the place of a name is", async () => {
  const platform = fakePlatform({
    userRelations: { userRelations: [] },
    createRelatedUser: { createRelatedUser: { result: true, id: child } },
  });
  await UserRelationService.Instance.createUser({ first: "Kartika ", last: " ", relation: "child" });
  expect(platform.named("createRelatedUser")[0]!.variables).toMatchObject({ first: "Kartika", last: " " });
});

test("who may not change somebody's details reads why", async () => {
  fakePlatform({ relatedUserDetails: { relatedUserDetails: null } });
  show(<EditRelatedUserScreen id={child} relation="child" close={() => {}} />);
  await screen.findByText(/People who have an account keep their own/);
});

test("an update keeps the stored relation, and one that was refused stays open", async () => {
  const close = vi.fn();
  const details = { id: child, first: "Noah", last: "Lee", name: "Noah", gender: "male", dob: null };
  const platform = fakePlatform({
    relatedUserDetails: { relatedUserDetails: details },
    updateRelatedUser: { updateRelatedUser: { result: false, id: null } },
    findUserById: { findUserById: [] },
  });
  const user = show(<EditRelatedUserScreen id={child} relation="extended-family" close={close} />);
  const name = await screen.findByRole("textbox", { name: "Display name" });
  expect(button("Update")).toHaveProperty("disabled", true);
  await user.type(name, "!");
  await user.click(button("Update"));
  await screen.findByText("The server doesn't take it.");
  expect(close).not.toHaveBeenCalled();
  expect(platform.named("updateRelatedUser")[0]!.variables).toMatchObject({
    name: "Noah!",
    dob: null,
    relation: "extended-family",
  });
  platform.answers.updateRelatedUser = () => {
    platform.answers.relatedUserDetails = { relatedUserDetails: { ...details, name: "Noah!" } };
    return { updateRelatedUser: { result: true, id: child } };
  };
  await user.click(button("Update"));
  await waitFor(() => expect(close).toHaveBeenCalledWith(true));
});

test("two people who have recorded each other keep two lines when the list changes", async () => {
  const inNoOrg = { fromIdOrg: null, toIdOrg: null };
  const relation = (fromId: string, toId: string) => ({ ...inNoOrg, fromId, toId, relation: "sibling" });
  const userRelations = [relation(me, child), relation(child, me)];
  const details = { id: child, first: "Noah", last: "Lee", name: "Noah", gender: "male", dob: null };
  fakePlatform({
    userRelations: () => ({ userRelations }),
    findUserById: { findUserById: [details] },
    relatedUserDetails: () => ({ relatedUserDetails: details }),
    updateRelatedUser: () => {
      details.name = "Noah!";
      // Some platforms list a new record a moment later.
      setTimeout(() => userRelations.unshift(relation(me, "2c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b")), 500);
      return { updateRelatedUser: { result: true, id: child } };
    },
  });
  const user = show(<RelationsScreen />);
  await user.click((await screen.findAllByRole("button", { name: "Edit" }))[0]!);
  await user.type(await screen.findByRole("textbox", { name: "Display name" }), "!");
  await user.click(button("Update"));
  await waitFor(() => expect(screen.getAllByRole("button", { name: "Edit" })).toHaveLength(3), {
    timeout: 4000,
  });
});
