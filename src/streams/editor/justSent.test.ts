import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { storeFile } from "../../core/files/storeFile";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { DispatchLoadState } from "../../dispatch/service/DispatchLoadState";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { EditorSession } from "./EditorSession";
import { blocksChange } from "./state/operations";

vi.mock("../../core/files/storeFile");

beforeEach(() => {
  fakeSession();
  vi.mocked(storeFile).mockReturnValue({ attachmentId: Promise.resolve("a1"), retry() {}, discard() {} });
});
afterEach(() => signedOut.send());

test.each([
  { what: "is corrected", opts: undefined, operation: "updateUserDispatch" },
  { what: "is copied", opts: { clone: true }, operation: "createUserDispatch" },
])("a photo stays in the entry that $what without a line right after it was sent", async (editing) => {
  const saved = { id: "d1", result: true, error: null };
  const page = fakeDispatchPage("d1");
  const platform = fakePlatform({
    createUserDispatch({ variables }) {
      const attachments = (variables.attachments as string[]).map((id) => ({ id, url: null }));
      Object.assign(page.entries![0]!, variables, { attachments });
      return { createUserDispatch: saved };
    },
    updateUserDispatch: { updateUserDispatch: saved },
    dispatch: () => Promise.reject(new TypeError("Failed to fetch")),
  });
  const first = new EditorSession({ opts: {} });
  first.uploads.add(new File(["me"], "me.jpg", { type: "image/jpeg" }));
  first.save();
  await vi.waitFor(() => expect(dispatchSender.items).toEqual([]));

  const [known] = LocalDispatches.missingIn({ dispatches: [], readAt: 0 }, () => true);
  const next = new EditorSession({ id: "d1", known, opts: editing.opts });
  next.load();
  await vi.waitFor(() => expect(next.state.step).toBe(DispatchLoadState.Ready));
  await next.uploads.find();
  const [text, ...others] = next.blocks;
  next.change(blocksChange, [{ ...text!, content: "Me" }, ...others]);
  platform.answers.dispatch = { dispatches: page };
  next.save();
  await vi.waitFor(() => expect(dispatchSender.items).toEqual([]));
  expect(platform.named(editing.operation).at(-1)?.variables).toMatchObject({
    body: "Me",
    blocks: expect.stringContaining("a1"),
    attachments: ["a1"],
  });
});
