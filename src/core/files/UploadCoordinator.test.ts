import { expect, test, vi } from "vitest";
import type { FileUpload } from "./FileUpload";
import { shellFiles } from "./shellFiles";
import { type PendingFiles, UploadCoordinator, type UploadListener } from "./UploadCoordinator";

const file = (name: string) => new File(["x"], name);

function coordinate() {
  const steps: unknown[][] = [];
  const uploaded: File[][] = [];
  const upload = { upload: (files: File[]) => uploaded.push(files) } as unknown as FileUpload;
  const coordinator = new UploadCoordinator();
  const listen: UploadListener = (step, info) =>
    steps.push([step, info.count, ...("total" in info ? [info.total] : [])]);
  coordinator.attachUploader(upload, listen);
  return { coordinator, upload, steps, uploaded };
}

test("the slowest file under way sets the percentage, and each is counted until it is stored", () => {
  const { upload, steps } = coordinate();
  upload.start?.("a", file("a"));
  upload.start?.("b", file("b"));
  upload.progress?.("a", 70.4, false);
  upload.progress?.("b", 30, false);
  upload.notify?.("b");
  upload.progress?.("b", 100, true);
  upload.progress?.("a", 80, false);
  upload.notify?.("a");
  upload.progress?.("a", 100, true);
  expect(steps).toEqual([
    ["start", 1, 0],
    ["start", 2, 0],
    ["progress", 2, 0],
    ["progress", 2, 30],
    ["complete", 1],
    ["progress", 1, 70],
    ["progress", 1, 80],
    ["complete", 0],
    ["progress", 0, 100],
  ]);
});

test("a file that fails is counted no more, whether or not its transfer had begun", () => {
  const { upload, steps } = coordinate();
  upload.start?.("a", file("a"));
  upload.start?.("b", file("b"));
  upload.progress?.("b", 50, false);
  upload.fail?.(file("a"), "a");
  upload.fail?.(file("c"));
  expect(steps.slice(-2)).toEqual([
    ["fail", 1, 50],
    ["fail", 1, 50],
  ]);
});

test("files wait for approval, and a later pick replaces them", () => {
  const { coordinator, uploaded } = coordinate();
  coordinator.onDrop([file("at once")]);
  const held: PendingFiles[] = [];
  coordinator.attachApproval((pending) => held.push(pending));
  coordinator.onDrop([file("one"), file("two")]);
  coordinator.onDrop([file("three")]);
  expect(held.map(({ files }) => files.length)).toEqual([2, 1]);
  coordinator.startUpload();
  coordinator.startUpload();
  coordinator.onDrop([file("four")]);
  coordinator.cancelUpload();
  coordinator.startUpload();
  expect(uploaded.map((files) => files.map(({ name }) => name))).toEqual([["at once"], ["three"]]);
});

test("pictures that were taken together are shown together, without one that is gone, unless nobody waits for them", async () => {
  vi.stubGlobal("alert", vi.fn());
  const captureImage = (take: (media: { fullPath: string }[]) => void) =>
    take(["/a.jpg", "/gone.jpg", "/b.jpg"].map((fullPath) => ({ fullPath })));
  vi.stubGlobal("navigator", { device: { capture: { captureImage } } });
  vi.spyOn(shellFiles, "fileAt").mockImplementation(async (path) => {
    if (path === "/gone.jpg") throw new Error("Not found");
    return file(path);
  });
  const { coordinator } = coordinate();
  const held: unknown[] = [];
  coordinator.attachApproval(({ files, isReading }) =>
    held.push(isReading ? "reading" : files.map(({ name }) => name)),
  );
  coordinator.camera();
  coordinator.cancelUpload();
  coordinator.camera();
  expect(held).toEqual(["reading", "reading"]);
  await vi.waitFor(() => expect(held.slice(2)).toEqual([["/a.jpg", "/b.jpg"]]));
  expect(alert).toHaveBeenCalledTimes(2);
});

test("the camera's copies are removed half an hour after the last picture was picked", () => {
  vi.useFakeTimers();
  const cleanup = vi.fn();
  vi.stubGlobal("navigator", { camera: { getPicture: () => {}, cleanup } });
  const { coordinator } = coordinate();
  coordinator.library();
  vi.advanceTimersByTime(10 * 60_000);
  coordinator.library();
  vi.advanceTimersByTime(29 * 60_000);
  expect(cleanup).not.toHaveBeenCalled();
  vi.advanceTimersByTime(60_000);
  expect(cleanup).toHaveBeenCalledTimes(1);
});
