import { expect, test, vi } from "vitest";
import { fakePlatform } from "../server/fakePlatform";
import { signedOut } from "../server/sessionEvents";
import { AttachmentFetchQueue } from "./AttachmentFetchQueue";
import { loadAttachment } from "./loadAttachment";

test("attachments are asked for one after another, and no longer once the person has signed out", async () => {
  const answers: ((reply: object) => void)[] = [];
  const platform = fakePlatform({ attachment: () => new Promise((resolve) => answers.push(resolve)) });
  for (const id of ["plan", "film", "talk"]) AttachmentFetchQueue.load(id, () => {});
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  answers[0]!({ attachment: null });
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  signedOut.send();
  answers[1]!({ attachment: null });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(platform.requests.map(({ variables }) => variables.id)).toEqual(["plan", "film"]);
});

test("an attachment that the server didn't find at first, or hadn't processed, is found later", async () => {
  const platform = fakePlatform({ attachment: { attachment: null } });
  await expect(loadAttachment("plan")).rejects.toThrow("no attachment");
  platform.answers.attachment = { attachment: { id: "plan", url: null } };
  expect(await loadAttachment("plan")).toMatchObject({ url: null });
  platform.answers.attachment = { attachment: { id: "plan", url: "/plan.pdf" } };
  expect(await loadAttachment("plan")).toMatchObject({ url: "/plan.pdf" });
});
