/*
 * Drives the mounted upload manager from both ends. Files go in through the coordinator that the
 * manager hands out, and the steps of an upload are played by calling the hooks on the
 * `FileUpload` that the manager registered. The outcome is read from the screen and from `told`,
 * which logs the manager's callbacks in order as text such as "started a 1". No file is sent,
 * because `openManager` replaces the sending method.
 */
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import type { FileUpload } from "../../core/files/FileUpload";
import { FileUploadRegistry } from "../../core/files/FileUploadRegistry";
import { shellFiles } from "../../core/files/shellFiles";
import type { UploadCoordinator } from "../../core/files/UploadCoordinator";
import { renderWithTexts } from "../../locales/renderWithTexts";
import UploadManager from "./UploadManager";

const file = new File(["words"], "notes.txt", { type: "text/plain" });

/** Opens a manager and hands over the upload that it drives, which sends nothing. */
function openManager({ interactive = false } = {}) {
  const told: string[] = [];
  const uploaded: string[] = [];
  let target: UploadCoordinator | undefined;
  const view = renderWithTexts(
    <UploadManager
      interactive={interactive}
      notifyDropTarget={(coordinator) => {
        target = coordinator;
      }}
      notifyStarted={(id, count) => told.push(`started ${id} ${count}`)}
      notifyUpload={(id, count) => told.push(`stored ${id} ${count}`)}
      notifyFail={(id, count) => told.push(`failed ${id} ${count}`)}
    />,
  );
  // The manager creates its upload while it first renders, so right after rendering it is the last
  // one in the registry.
  const upload: FileUpload = FileUploadRegistry.uploadList.at(-1)!;
  upload.upload = (files) => uploaded.push(...files.map(({ name }) => name));
  const drop = (files: File[]) => act(() => target!.onDrop(files));
  return { ...view, upload, told, uploaded, drop, pick: (path: string) => target!.processNativeFile(path) };
}

test("files are uploaded only once they are approved", async () => {
  const user = userEvent.setup();
  const { drop, uploaded } = openManager({ interactive: true });
  drop([file, new File(["x"], "more.txt")]);
  expect(screen.getAllByRole("listitem")).toHaveLength(2);
  await user.click(screen.getByRole("button", { name: "Cancel" }));
  expect(uploaded).toEqual([]);
  drop([file]);
  await user.click(screen.getByRole("button", { name: "Upload" }));
  // Only the second drop arrives, so the cancelled files weren't kept and added to it.
  expect(uploaded).toEqual(["notes.txt"]);
});

test("a film that the phone still reads is waited for in sight, and can be given up", async () => {
  const user = userEvent.setup();
  const { pick } = openManager({ interactive: true });
  let read = (_film: File) => {};
  // Each pick leaves its own promise open, and `read` then resolves the latest one, so the test
  // decides when the phone is done.
  vi.spyOn(shellFiles, "fileAt").mockImplementation(() => new Promise((done) => (read = done)));
  act(() => void pick("/film.mp4"));
  await user.click(screen.getByRole("button", { name: "Cancel" }));
  // The reading ends after Cancel; its file must not open the dialog again.
  await act(async () => read(file));
  expect(screen.queryByRole("dialog")).toBeNull();

  act(() => void pick("/film.mp4"));
  expect(screen.getByRole("progressbar")).toBeTruthy();
  // It has its place from the start: Cancel doesn't make room for it under somebody's finger.
  expect(screen.getByRole("button", { name: "Upload" })).toHaveProperty("disabled", true);
  await act(async () => read(file));
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "Upload" }));
});

test("the notice follows the upload and goes with the last file", async () => {
  const { upload, told } = openManager();
  act(() => upload.wait?.(1));
  expect(screen.getByRole("status").textContent).toBe("Upload in progress");
  act(() => {
    upload.start?.("a", file);
    upload.progress?.("a", 40, false);
  });
  expect(screen.getByRole("status").textContent).toBe("Uploading one file");
  expect(screen.getByRole("progressbar").getAttribute("aria-valuenow")).toBe("40");
  act(() => {
    upload.notify?.("a");
    // The last report comes after `notify`: it would bring the notice back if the manager closed
    // it at once rather than in a timeout.
    upload.progress?.("a", 100, true);
  });
  // Closing takes a timeout and then the notice's exit transition, hence the wait.
  await vi.waitFor(() => expect(screen.queryByRole("progressbar")).toBeNull());
  expect(told).toEqual(["started a 1", "stored a 0"]);
});

test("a failed file is told by name, and can be tried again or given up", async () => {
  const user = userEvent.setup();
  const { upload, told } = openManager();
  const retry = vi.spyOn(upload, "retry").mockImplementation(() => {});
  const discard = vi.spyOn(upload, "discard").mockImplementation(() => {});
  const fail = () =>
    act(() => {
      upload.start?.("a", file);
      upload.fail?.(file, "a");
    });
  fail();
  expect(screen.getByRole("alert").textContent).toContain("notes.txt could not be uploaded.");
  await user.click(screen.getByRole("button", { name: "Try again" }));
  expect(retry).toHaveBeenCalledWith(file, "a");
  // `retry` is mocked and restarts nothing, so the file is started and failed anew by hand.
  fail();
  await user.click(screen.getByRole("button", { name: "Close" }));
  expect(discard).toHaveBeenCalledWith(file);
  expect(told).toEqual(["started a 1", "failed a 0", "started a 1", "failed a 0"]);
});

test("who has left the screen still hears of files that are stored or fail", () => {
  const alerts: string[] = [];
  vi.stubGlobal("alert", (text: string) => alerts.push(text));
  const { upload, told, unmount } = openManager();
  act(() => {
    upload.start?.("a", file);
    upload.start?.("b", file);
  });
  unmount();
  upload.notify?.("a");
  upload.fail?.(file, "b");
  // The first two entries are the starts. File a is stored while b still runs, which leaves 1;
  // then b fails, which leaves 0.
  expect(told.slice(2)).toEqual(["stored a 1", "failed b 0"]);
  expect(alerts).toEqual(["notes.txt could not be uploaded."]);
});
