import { expect, test, vi } from "vitest";
import { shellFiles } from "./shellFiles";

/** The shell's own file and reader: neither knows the browser's. */
class ShellFile {
  type = "image/jpeg";
  constructor(
    readonly name: string,
    readonly text: string,
  ) {}
  get size() {
    return this.text.length;
  }
  slice(start: number, end: number) {
    return new ShellFile(this.name, this.text.slice(start, end));
  }
}
class ShellReader {
  result?: ArrayBuffer;
  onload?: () => void;
  readAsArrayBuffer({ text }: ShellFile) {
    this.result = new TextEncoder().encode(text).buffer;
    this.onload?.();
  }
}

test.each([
  { path: "content://media/external/1", at: "content://media/external/1" },
  { path: "/var/mobile//tmp/1.jpg", at: "file:///var/mobile/tmp/1.jpg" },
  { path: "file:/data/cache/1.jpg", at: "file:///data/cache/1.jpg" },
])("the picture at $path becomes a file of the page's own", async ({ path, at }) => {
  const entry = { file: (done: (file: ShellFile) => void) => done(new ShellFile("1.jpg", "picture")) };
  vi.stubGlobal("resolveLocalFileSystemURL", (url: string, found: (it: object) => void, lost: () => void) =>
    url === at ? found(entry) : lost(),
  );
  const PageFile = File;
  vi.stubGlobal("File", ShellFile);
  vi.stubGlobal("FileReader", ShellReader);
  const file = await shellFiles.fileAt(path);
  expect(file).toBeInstanceOf(PageFile);
  expect([file.name, file.type, file.size]).toEqual(["1.jpg", "image/jpeg", 7]);
});
