/*
 * Runs the local files screen against a faked Cordova shell and checks the list, the download
 * progress, sharing and the empty state. Before each test the browser poses as an iPhone and
 * download records are saved; fakeShell then supplies the folder those records are compared with.
 * It has to be called before show, because the screen reads the folder as it mounts.
 */
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { FileDownloader } from "../../core/files/FileDownloader";
import { EventBus } from "../../core/support/events/EventBus";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LocalFilesScreen from "./LocalFilesScreen";

type Done = (value?: unknown) => void;

/**
 * Just two of these six are to be listed. unknown.pdf has no saved record, broken-off.pdf is
 * shorter than its record says, of-somebody-else.pdf has another owner, and folder is a directory.
 * arrived-since.pdf is still marked as downloading, but its size matches the recorded 1536 bytes.
 */
const names = [
  "Weekly Plan.pdf",
  "unknown.pdf",
  "broken-off.pdf",
  "arrived-since.pdf",
  "of-somebody-else.pdf",
  "folder",
];

/** An iPhone's shell with these names in its folder for documents. */
function fakeShell(sharing: { shareWithOptions: (options: object, success: Done, failure: Done) => void }) {
  const entries = names.map((name) => ({
    name,
    fullPath: `/${name}${name === "folder" ? "/" : ""}`,
    file: (done: Done) => done({ size: name === "broken-off.pdf" ? 1024 : 1536 }),
  }));
  // A directory reader hands out its entries in portions, and an empty portion marks the end. Each
  // reader gets portions of its own, so the folder can be read again after a download.
  const createReader = () => {
    const portions = [entries, []];
    return { readEntries: (done: Done) => done(portions.shift()) };
  };
  vi.stubGlobal("cordova", { file: { documentsDirectory: "file:///documents/" } });
  vi.stubGlobal("resolveLocalFileSystemURL", (_url: string, done: Done) => done({ createReader }));
  vi.stubGlobal("plugins", { socialsharing: sharing });
}

const show = async () => {
  renderWithTexts(<LocalFilesScreen />);
  // Gives the reading of the folder time to finish, with its state updates inside act.
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
};

beforeEach(() => {
  const agent = "Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148";
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(agent);
  Platform.initialize("mobile");
  localStorage.clear();
  // The extra fields are spread last, so they can replace the status "complete".
  const save = (name: string, more: object) =>
    FileDownloader.setInfo({
      ...FileDownloader.infoFromUrl(`https://files.test/${name}`, 1536),
      status: "complete",
      ...more,
    });
  save("Weekly%20Plan.pdf", {});
  save("broken-off.pdf", { status: "downloading" });
  save("arrived-since.pdf", { status: "downloading" });
  save("of-somebody-else.pdf", { owner: "other" });
});

test("lists the files that were saved here, and those on their way", async () => {
  fakeShell({ shareWithOptions: () => {} });
  await show();
  expect(screen.getAllByRole("button", { name: /^Delete/ }).map((button) => button.ariaLabel)).toEqual([
    "Delete Weekly Plan.pdf",
    "Delete arrived-since.pdf",
  ]);
  // 1536 bytes are 1.5 times 1024, shown once for each of the two rows.
  expect(screen.getAllByText("1.5 KB")).toHaveLength(2);

  const record = FileDownloader.infoFromUrl("https://files.test/new.pdf", 10);
  // 1 of 3 bytes is 33.3 percent, which the row rounds to 33.
  const progress = { ...record, status: "progress" as const, bytesReceived: 1, totalBytesToReceive: 3 };
  act(() => EventBus.sendImmediately(EventBus.FileDownload, "progress", progress));
  expect(screen.getByText("33%")).toBeTruthy();
  act(() => EventBus.sendImmediately(EventBus.FileDownload, "success", { ...progress, status: "complete" }));
  expect(screen.queryByText("33%")).toBeNull();
});

test("the busy dialog goes when sharing is cancelled or fails", async () => {
  let fail: Done = () => {};
  const shared: object[] = [];
  fakeShell({
    shareWithOptions: (options, _success, failure) => {
      shared.push(options);
      fail = failure;
    },
  });
  await show();
  await userEvent.click(screen.getByRole("button", { name: "Share Weekly Plan.pdf" }));
  expect(screen.getByRole("dialog")).toBeTruthy();
  expect(shared).toMatchObject([{ files: ["file:///documents/Weekly Plan.pdf"] }]);
  act(() => fail("cancelled"));
  await vi.waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

  // With the plugin gone no sheet can report back, and the dialog has to close all the same.
  vi.stubGlobal("plugins", {});
  await userEvent.click(screen.getByRole("button", { name: "Share Weekly Plan.pdf" }));
  await vi.waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
});

test("says what belongs here where nothing can be saved", async () => {
  await show();
  expect(screen.getByText("files-view.no-files")).toBeTruthy();
});
