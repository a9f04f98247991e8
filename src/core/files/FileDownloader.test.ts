import { beforeEach, expect, test, vi } from "vitest";
import { EventBus } from "../support/events/EventBus";
import { Platform } from "../support/platform/Platform";
import { currentContext } from "../support/records/currentContext";
import { FileDownloader } from "./FileDownloader";
import { saveTextFile } from "./saveTextFile";

const android =
  "Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/120.0 Mobile Safari/537.36";
const url = "https://files.test/a/Weekly%20Plan.pdf";

type Done = (value?: unknown) => void;

/** The shell's file system with one data folder, in which "Documents" does not exist yet. */
function fakeShell({ fullDisk = false } = {}) {
  const written = new Map<string, Blob>();
  const folders: string[] = [];
  const fileNamed = (name: string) => ({
    name,
    fullPath: `/Documents/${name}`,
    remove: (done: Done) => done(written.delete(name)),
    createWriter: (done: Done) =>
      done({
        write(content: Blob) {
          written.set(name, fullDisk ? content.slice(0, 1) : content);
          if (fullDisk) this.onerror?.("The disk is full");
          this.onwriteend?.();
        },
      } as { write(content: Blob): void; onerror?: Done; onwriteend?: Done }),
  });
  const documents = {
    getFile: (name: string, _options: object, done: Done) => done(fileNamed(name)),
    createReader: () => {
      const portions = [[...written.keys()].map(fileNamed), []];
      return { readEntries: (done: Done) => done(portions.shift()) };
    },
  };
  const data = {
    getDirectory(name: string, { create }: { create: boolean }, done: Done) {
      if (create) folders.push(name);
      done(documents);
    },
  };
  vi.stubGlobal("cordova", { file: { dataDirectory: "file:///data/" } });
  vi.stubGlobal("resolveLocalFileSystemURL", (_url: string, done: Done) => done(data));
  return { written, folders };
}

const alerts: string[] = [];
const events: string[] = [];

beforeEach(() => {
  alerts.length = events.length = 0;
  localStorage.clear();
  vi.stubGlobal("alert", (text: string) => alerts.push(text));
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(android);
  vi.spyOn(EventBus, "send").mockImplementation((...sent) => void events.push(String(sent[1])));
  Platform.initialize("mobile");
});

test("a saved file lies in the folder for downloads and is known by its name there", async () => {
  const { written, folders } = fakeShell();
  vi.stubGlobal("fetch", async () => new Response("plan"));
  await FileDownloader.backgroundSave(url, null, 4);
  expect(folders).toContain("Documents");
  expect([...written.keys()]).toEqual(["Weekly Plan.pdf"]);
  expect(FileDownloader.getFileInfo("Weekly Plan.pdf")).toMatchObject({
    name: "Weekly%20Plan.pdf",
    contentType: "application/pdf",
    status: "complete",
    size: 4,
  });
  expect(alerts).toEqual(["File saved successfully"]);
  const found: string[] = [];
  await FileDownloader.readDirectory(
    (entries) => found.push(...entries.map(({ name }) => name)),
    (failure) => expect.fail(String(failure)),
  );
  expect(found).toEqual(["Weekly Plan.pdf"]);
});

test("what the client exports is listed with the files on the device", async () => {
  const { written } = fakeShell();
  currentContext.userId = "ada";
  await saveTextFile("dispatches2026-12-24.csv", "id,body");
  expect([...written.keys()].filter(FileDownloader.isReady)).toEqual(["dispatches2026-12-24.csv"]);
});

test("an export that doesn't fit on the device leaves no part of it there", async () => {
  const { written } = fakeShell({ fullDisk: true });
  await expect(saveTextFile("users.csv", "id,email")).rejects.toBeDefined();
  expect(written.size).toBe(0);
});

test("another file of the same name keeps a file of its own; the same file again takes the earlier one's place", async () => {
  const { written } = fakeShell();
  vi.stubGlobal("fetch", async (address: string) => new Response(address));
  for (const address of ["a/image.jpg?signed=1", "b/image.jpg", "a/image.jpg?signed=2"]) {
    await FileDownloader.backgroundSave(`https://files.test/${address}`);
  }
  expect([...written.keys()]).toEqual(["image-2.jpg", "image-3.jpg"]);
});

test("what was saved stays when it can't be loaded a second time", async () => {
  const { written } = fakeShell();
  vi.stubGlobal("fetch", async () => new Response("plan"));
  await FileDownloader.backgroundSave(url, null, 4);
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("Failed to fetch")));
  await FileDownloader.backgroundSave(url, null, 4);
  expect([...written.keys()].filter(FileDownloader.isReady)).toEqual(["Weekly Plan.pdf"]);
});

test("of a file that is loaded twice at once, the copy that arrives stays", async () => {
  const { written } = fakeShell();
  const answers = [
    Promise.resolve(new Response("plan")),
    new Promise<never>((_, fail) => setTimeout(fail, 20)),
  ];
  vi.stubGlobal("fetch", () => answers.shift());
  await Promise.all([
    FileDownloader.backgroundSave(url, null, 4),
    FileDownloader.backgroundSave(url, null, 4),
  ]);
  expect([...written.keys()].filter(FileDownloader.isReady)).toEqual(["Weekly Plan.pdf"]);
});

test("a saved file is listed for the person who saved it, also after somebody else was here", async () => {
  const { written } = fakeShell();
  vi.stubGlobal("fetch", async (address: string) => new Response(address));
  for (const userId of ["ada", "ben"]) {
    currentContext.userId = userId;
    await FileDownloader.backgroundSave(`https://files.test/${userId}.pdf`);
  }
  expect([...written.keys()].filter(FileDownloader.isReady)).toEqual(["ben.pdf"]);
  currentContext.userId = "ada";
  expect([...written.keys()].filter(FileDownloader.isReady)).toEqual(["ada.pdf"]);
});

test.each([
  { what: "an answer that is no file", answer: () => new Response("Gone", { status: 404 }), fullDisk: false },
  { what: "no network", answer: () => Promise.reject(new TypeError("Failed to fetch")), fullDisk: false },
  { what: "a full disk", answer: () => new Response("plan"), fullDisk: true },
])("$what is a failed download", async ({ answer, fullDisk }) => {
  const { written } = fakeShell({ fullDisk });
  vi.stubGlobal("fetch", async () => answer());
  await FileDownloader.backgroundSave(url, null, 4);
  expect(written.size).toBe(0);
  expect(alerts).toEqual(["Failed to download"]);
  expect(events).toEqual(["fail"]);
  expect(FileDownloader.getFileInfo("Weekly Plan.pdf")?.status).toBe("error");
});

test.each([
  ["https://files.test/pdf-guide.pdf", "pdf-guide.pdf", "application/pdf"],
  ["https://files.test/Menu%20(final).docx?key=a.b/c", "Menu (final).docx", expect.stringContaining("word")],
  ["https://files.test/v1.2/README", "README", undefined],
  ["https://files.test/", "Download", undefined],
  ["https://files.test/%D0%9F%D0%BB%D0%B0%D0%BD.pdf", "План.pdf", "application/pdf"],
  [`https://files.test/${"練習".repeat(99)}.pdf`, `${"練習".repeat(33)}.pdf`, "application/pdf"],
  ["https://files.test/run?.jpg", "run-.jpg", "image/jpeg"],
])("%s is saved as %s", (address, file, contentType) => {
  expect(FileDownloader.infoFromUrl(address)).toMatchObject({ file, contentType });
});
