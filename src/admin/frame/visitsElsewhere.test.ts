import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { startMeeting } from "../../chat/screens/startMeeting";
import { SendQueue } from "../../chat/transport/SendQueue";
import { LabelService } from "../../core/entities/LabelService";
import { Outbox } from "../../core/outbox/Outbox";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { orgMembers } from "../people/adding/orgMembers";

beforeEach(() => fakeSession());
afterEach(() => signedOut.send());
const none = {
  id: "l",
  name: "Old",
  color: null,
  handle: null,
  kind: null,
  status: null,
  description: null,
  createdAt: null,
  updatedAt: null,
};

test("what another window changes in an org that is not open is read anew once it is", async () => {
  let name = "Old";
  const platform = fakePlatform({ labels: () => ({ labels: [{ __typename: "Label", ...none, name }] }) });
  const ask = async () => (await LabelService.Instance.listFetch()).data.labels?.[0]?.name;
  expect(await ask()).toBe("Old");
  const asked = platform.requests.length;
  expect(await ask()).toBe("Old");
  expect(platform.requests.length).toBe(asked);
  AppContext.orgId = "o2";
  name = "New";
  const other = new BroadcastChannel("records");
  other.postMessage({ change: "UPDATE", org: "o1", path: "labels", fields: ["labels"] });
  await new Promise((r) => setTimeout(r, 300));
  AppContext.orgId = "o1";
  expect(await ask()).toBe("New");
  other.close();
});
test("a member being added to one org is none of the other", async () => {
  fakePlatform({ adminUser: () => new Promise(() => {}) });
  void orgMembers.press({ ids: ["anna"], from: false, to: true });
  AppContext.orgId = "o2";
  expect(orgMembers.since(0, ["anna"])).toBeUndefined();
});
test("an invitation goes where the room is", async () => {
  fakePlatform({
    createMeetingRoom: async () => {
      await new Promise((r) => setTimeout(r, 50));
      return { createMeetingRoom: { id: "m" } };
    },
  });
  const done = startMeeting("channel", "Talk");
  await new Promise((r) => setTimeout(r, 20));
  AppContext.orgId = "o2";
  await done;
  await vi.waitFor(() => expect(SendQueue.ofChannel("channel")).toHaveLength(1));
  expect(Outbox.Instance.itemsOf("chat").map(({ orgId, content }) => [orgId, content])).toEqual([
    ["o1", expect.anything()],
  ]);
});
