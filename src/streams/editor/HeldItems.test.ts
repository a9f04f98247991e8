import { afterEach, expect, test, vi } from "vitest";
import { Outbox } from "../../core/outbox/Outbox";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { DeviceTable } from "../../core/support/storage/DeviceTable";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { draftKey, draftWork } from "./drafts";
import "./HeldItems";
import { blankState } from "./state/EditorState";

afterEach(() => signedOut.send());

test.each([
  { begun: "has a draft", isWaiting: true },
  { begun: "was only opened", isWaiting: false },
])("of what a closed page held, an entry goes on unless it $begun: $isWaiting", async ({ isWaiting }) => {
  fakeSession();
  LocalStore.Instance.setGlobalItem(StorageKeys.emailKey, "me@demo.test");
  fakePlatform({ createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } } });
  const id = `item-${isWaiting}`;
  const item = { id, kind: "dispatch", lane: "", userId: "me", orgId: "o1", window: id };
  const left = { ...item, writtenAt: 0, attempts: 0, files: [], state: "held", content: { userId: "me" } };
  vi.spyOn(DeviceTable.prototype, "read").mockResolvedValue([left]);
  if (isWaiting) draftWork(draftKey({ unsent: id })).keep(blankState());
  await Outbox.Instance.resume({});
  await vi.waitFor(() =>
    expect(dispatchSender.items.map(({ state }) => state)).toEqual(isWaiting ? ["held"] : []),
  );
});
