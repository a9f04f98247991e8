import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type StoredFile, storeFile } from "../files/storeFile";
import { Refusal } from "../server/Refusal";
import { SessionOwner } from "../server/SessionOwner";
import { signedOut } from "../server/sessionEvents";
import { DeviceTable } from "../support/storage/DeviceTable";
import { UnfinishedStore } from "../unfinished/UnfinishedStore";
import { OutboxFiles } from "./OutboxFiles";
import { OutboxSender } from "./OutboxSender";

vi.mock("../files/storeFile");

type Storing = { resolve: (attachmentId: string) => void; reject: (failure: unknown) => void };
const storing = new Map<File, Storing>();
const photo = (name: string) => new File(["words"], name);
const files = OutboxFiles.Instance;

beforeEach(() => {
  vi.mocked(storeFile).mockImplementation((file): StoredFile => {
    const attachmentId = new Promise<string>((resolve, reject) => storing.set(file, { resolve, reject }));
    return { attachmentId, retry() {}, discard() {} };
  });
});
afterEach(() => signedOut.send());

test("a file whose source has gone is stored from the device's copy", async () => {
  const card = photo("card.jpg");
  const copy = photo("card.jpg");
  const { id } = files.add(card);
  vi.spyOn(DeviceTable.prototype, "find").mockResolvedValue({ ...files.find(id)!, file: copy });
  const gone = new DOMException("The file could not be read", "NotReadableError");
  vi.spyOn(card, "slice").mockReturnValue({ arrayBuffer: () => Promise.reject(gone) } as never);
  storing.get(card)!.reject(gone);
  await vi.waitFor(() => storing.get(copy)!.resolve("a1"));
  await vi.waitFor(() => expect(files.find(id)).toMatchObject({ attachmentId: "a1", hasFailed: false }));
});

test("a refused file says why, until it is tried again", async () => {
  const film = photo("film.mov");
  const { id } = files.add(film);
  storing.get(film)!.reject(new Refusal("Too large"));
  await vi.waitFor(() => expect(files.find(id)).toMatchObject({ hasFailed: true, reason: "Too large" }));
  files.retry(id);
  expect(files.find(id)).toMatchObject({ hasFailed: false, reason: undefined });
});

test("a picture is still shown from the device minutes after it was sent, a film only for a moment", async () => {
  vi.useFakeTimers();
  URL.createObjectURL = () => "blob:here";
  URL.revokeObjectURL = () => {};
  for (const type of ["image/jpeg", "video/mp4"]) {
    const file = new File(["lake"], "lake", { type });
    const { id } = files.add(file);
    storing.get(file)!.resolve(type);
    await vi.waitFor(() => expect(files.find(id)?.attachmentId).toBe(type));
    files.drop(id);
  }
  vi.advanceTimersByTime(5 * 60_000);
  expect(files.onDevice("image/jpeg")?.address).toBe("blob:here");
  expect(files.onDevice("video/mp4")).toBeUndefined();
  vi.advanceTimersByTime(10 * 60_000);
  expect(files.onDevice("image/jpeg")).toBeUndefined();
});

test("files that were chosen together go out in their order, though the second is stored first; others go ahead", async () => {
  const sent: string[] = [];
  const sender = new OutboxSender<string>("chat", async ({ content }) => void sent.push(content));
  const [one, two, later] = ["one", "two", "later"].map(photo) as [File, File, File];
  for (const file of [one, two]) sender.add(file.name, { files: [files.add(file, 1)] });
  sender.add("later", { files: [files.add(later, 2)] });
  sender.add("text");
  for (const file of [two, later]) storing.get(file)!.resolve(file.name);
  await vi.waitFor(() => expect(sent).toEqual(["text", "later"]));
  storing.get(one)!.resolve("one");
  await vi.waitFor(() => expect(sent).toEqual(["text", "later", "one", "two"]));
});

test("a draft keeps its pictures, however long it lies there", async () => {
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  const pickedAt = Date.now() - 35 * 24 * 3_600_000;
  const [drafted, forgotten] = ["walk.jpg", "run.jpg"].map((name) => files.add(photo(name), pickedAt).id);
  UnfinishedStore.Instance.write("ann/o1/dispatch/new", { content: [drafted], writtenAt: pickedAt });
  await files.tidy([]);
  files.clear();
  expect(await files.load([drafted!, forgotten!])).toMatchObject([{ id: drafted }]);
});
