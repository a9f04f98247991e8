import { afterEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../server/fakePlatform";
import { signedOut } from "../server/sessionEvents";
import { attachmentCache } from "./attachmentCache";
import { loadAttachment } from "./loadAttachment";

afterEach(() => vi.unstubAllGlobals());

test("sign-out ends the queue, and a late answer reaches nobody who signs in next", async () => {
  let answer = (_reply: object) => {};
  const platform = fakePlatform({
    attachment: () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  });
  const first = loadAttachment("plan");
  void loadAttachment("film");
  await vi.waitFor(() => expect(platform.requests).toHaveLength(1));
  signedOut.send();
  const fields = ["userId", "updatedAt", "createdAt", "url", "fileName", "displayName", "asyncStatus"];
  const empty = Object.fromEntries([...fields, "contentType", "contentLength"].map((name) => [name, null]));
  answer({ attachment: { __typename: "AttachmentRecord", id: "plan", ...empty } });
  await first;
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(attachmentCache.size).toBe(0);
  expect(platform.requests).toHaveLength(1);
});
