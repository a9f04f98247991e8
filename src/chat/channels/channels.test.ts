import { afterEach, describe, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { archivedContacts } from "./archivedContacts";
import { ChannelNameRegistry } from "./ChannelNameRegistry";
import { ChannelService } from "./ChannelService";
import { ChannelSettingsService } from "./ChannelSettingsService";
import { filterFromStatus, iconFromStatus } from "./managedRules";
import { managedStatuses } from "./managedStatuses";

const early = "2024-05-01T10:00:00Z";
const late = "2024-05-01T11:00:00Z";

afterEach(() => {
  signedOut.send();
  vi.unstubAllGlobals();
});

describe("a managed channel", () => {
  test.each([
    { filter: "active", status: undefined, isShown: true },
    { filter: "active", status: "done", lastWrite: late, isShown: true },
    { filter: "active", status: "escalate", lastWrite: late, isShown: false },
    { filter: "complete", status: "done", isShown: true },
    { filter: "complete", status: "done", lastWrite: late, isShown: false },
    { filter: "archive", status: "archive", isShown: true },
    { filter: "unread", status: "done", isShown: false },
    { filter: "unread", status: "done", count: 1, isShown: true },
    { filter: "other", status: "done", isShown: false },
  ])(
    "$status, written $lastWrite, under $filter: $isShown",
    ({ filter, status, lastWrite, count, isShown }) => {
      expect(filterFromStatus(filter, status, early, lastWrite, count)).toBe(isShown);
    },
  );

  test.each([
    { status: "escalate", lastWrite: late, icon: "far fa-exclamation-circle" },
    { status: "done", lastWrite: late, icon: "far fa-circle" },
    { status: "done", lastWrite: early, icon: "far fa-check" },
    { status: null, lastWrite: late, icon: "far fa-circle" },
  ])("$status, written $lastWrite, shows $icon", ({ status, lastWrite, icon }) => {
    expect(iconFromStatus(status, early, lastWrite)).toBe(icon);
  });

  test("shows its new status at once, and the old one again when the server says no", async () => {
    AppContext.orgId = "o1";
    fakePlatform({ updateManagedChannelStatus: { updateManagedChannelStatus: { result: false } } });
    managedStatuses.learn("c1", "pending");
    const update = ChannelService.Instance.updateManagedStatus("c1", "done");
    expect(managedStatuses.get("c1")).toBe("done");
    await expect(update).rejects.toThrow();
    expect(managedStatuses.get("c1")).toBe("pending");
  });
});

test("a contact leaves the lists at once, and comes back when the server does not remove it", async () => {
  AppContext.orgId = "o1";
  fakePlatform({ modifyChannelSettings: () => new Response("", { status: 500 }) });
  const removal = ChannelSettingsService.Instance.modifyList([], ["ann"]);
  expect(archivedContacts.has("ann")).toBe(true);
  await expect(removal).rejects.toThrow();
  expect(archivedContacts.has("ann")).toBe(false);
});

test("a channel's kind is known before its name, and neither outlives the session", () => {
  ChannelNameRegistry.registerName("c1", undefined, "direct");
  ChannelNameRegistry.registerName("c1", "Ann", undefined);
  expect(ChannelNameRegistry.getChannelName("c1")).toMatchObject({ name: "Ann", kind: "direct" });
  expect(ChannelNameRegistry.getChannelName("inbox")).toMatchObject({ kind: "inbox", resolved: false });
  signedOut.send();
  expect(ChannelNameRegistry.getChannelName("c1")).toMatchObject({ name: "", kind: "", resolved: false });
});
