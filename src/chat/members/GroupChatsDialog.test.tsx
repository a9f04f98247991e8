import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import { followBackKey } from "../../ui/dialogs/backKey";
import { type Channel, ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";
import ContactsDialog from "./ContactsDialog";
import GroupChatsDialog from "./GroupChatsDialog";

test("a group chat closes after a question, leaves the list, and is found where it can be opened again", async () => {
  AppContext.orgId = "o1";
  const stored = { id: "c1", name: "Runners", status: "active" } as Channel & { linkedChannelId: null };
  vi.spyOn(ChannelService.Instance, "getChannel").mockImplementation(async () => ({
    data: { getChannel: { ...stored } },
  }));
  const platform = fakePlatform({
    updateAdhocChannel({ variables: { name, status } }) {
      Object.assign(stored, { name, status });
      return { updateAdhocChannel: { id: "c1", result: true } };
    },
    userListQuery: { users: { entries: [] } },
  });
  const runners = { channelId: "c1", kind: "ad-hoc", name: "Runners", status: "active", isListed: true };
  channelRecords.learn(channelRecords.now, [runners]);
  renderWithTexts(<GroupChatsDialog open close={vi.fn()} />);
  const user = userEvent.setup();
  await user.click(screen.getByRole("button", { name: "Runners" }));
  await user.click(await screen.findByRole("button", { name: "Edit" }));
  await user.click(await screen.findByRole("switch", { name: "Open for messages" }));
  // Somebody else gives it another name meanwhile.
  stored.name = "Early runners";
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(platform.named("updateAdhocChannel")).toHaveLength(0);
  await user.click(await screen.findByRole("button", { name: "Close" }));
  await screen.findByRole("button", { name: /Early runners ?Closed/ });
  expect(platform.named("updateAdhocChannel")[0]?.variables).toMatchObject({
    name: "Early runners",
    status: "retired",
  });
  expect(channelRecords.list).toEqual([]);
});

test("a channel of the org is found there as well once it is closed", async () => {
  const channel = { kind: "org", isListed: true };
  channelRecords.learn(channelRecords.now, [
    { ...channel, channelId: "c2", name: "Trips", status: "retired" },
    { ...channel, channelId: "c3", name: "News", status: "retired", editPermission: "system" },
  ]);
  renderWithTexts(<GroupChatsDialog open close={vi.fn()} />);
  await screen.findByRole("button", { name: /Trips ?Closed/ });
  expect(screen.queryByRole("button", { name: /News/ })).toBeNull();
});

test.each(["its button", "the phone's key"])(
  "whoever goes back from a group's members by %s is asked about marks that are not saved, and only then",
  async (means) => {
    followBackKey();
    AppContext.orgId = "o1";
    fakePlatform({ links: { links: [] }, users: fakeUsers([{ id: "u2", first: "Liam" }]) });
    const hikers = { channelId: "c4", kind: "ad-hoc", name: "Hikers", status: "active", isListed: true };
    channelRecords.learn(channelRecords.now, [hikers]);
    const close = vi.fn();
    renderWithTexts(<GroupChatsDialog open close={close} />);
    const user = userEvent.setup();
    const press = async (name: string) => user.click(await screen.findByRole("button", { name }));
    const goBack = async () => {
      if (means === "its button") await press("Back");
      else act(() => void document.dispatchEvent(new Event("backbutton")));
    };
    await press("Hikers");
    await user.click(await screen.findByRole("checkbox", { name: "Liam", checked: true }));
    await goBack();
    await press("Cancel");
    expect((await screen.findByRole<HTMLInputElement>("checkbox", { name: "Liam" })).checked).toBe(false);
    await goBack();
    await press("Discard changes");
    await screen.findByRole("button", { name: "Create group chat" });
    await press("Close");
    expect(close).toHaveBeenCalledOnce();
  },
);

test.each([
  { Dialog: GroupChatsDialog, button: "Create group chat" },
  { Dialog: GroupChatsDialog, button: "Hikers" },
  { Dialog: ContactsDialog, button: "Add" },
])("on the web one can type right after $button", async ({ Dialog, button }) => {
  Platform.initialize(PlatformTarget.Web);
  fakePlatform({ links: { links: [] }, users: fakeUsers([]) });
  renderWithTexts(<Dialog open close={vi.fn()} />, { "button.add": "Add" });
  const user = userEvent.setup();
  await user.click(await screen.findByRole("button", { name: button }));
  await user.keyboard("Book");
  screen.getByDisplayValue("Book");
});

test("the phone's back key leads from a new group's name back to the groups", async () => {
  followBackKey();
  const close = vi.fn();
  renderWithTexts(<GroupChatsDialog open close={close} />);
  const create = () => screen.findByRole("button", { name: "Create group chat" });
  await userEvent.click(await create());
  act(() => void document.dispatchEvent(new Event("backbutton")));
  await create();
  expect(close).not.toHaveBeenCalled();
});
