import { shellReady } from "../device/shellReady";
import { Platform } from "../support/platform/Platform";
import { namedFile } from "./namedFile";

type Failure = (error: unknown) => void;

export interface ShellEntry {
  name: string;
  fullPath: string;
}

export interface ShellFile extends ShellEntry {
  file(success: (content: ShellContent) => void, failure: Failure): void;
  createWriter(success: (writer: ShellWriter) => void, failure: Failure): void;
  remove(success: () => void, failure: Failure): void;
}

/** It resembles the browser's `File`, but is no blob: only the reader that the shell puts in the page's place knows it. */
interface ShellContent {
  name: string;
  type: string | null;
  size: number;
  slice(start: number, end: number): Blob;
}

interface ShellWriter {
  write(content: Blob): void;
  onwriteend: (() => void) | null;
  onerror: Failure | null;
}

interface ShellFolder extends ShellEntry {
  getFile(
    name: string,
    options: { create: boolean },
    success: (file: ShellFile) => void,
    failure: Failure,
  ): void;
  getDirectory(
    name: string,
    options: { create: boolean },
    success: (folder: ShellFolder) => void,
    failure: Failure,
  ): void;
  createReader(): { readEntries(success: (entries: ShellEntry[]) => void, failure: Failure): void };
}

interface FilePlugins {
  resolveLocalFileSystemURL?: (url: string, success: (entry: never) => void, failure: Failure) => void;
  cordova?: { file?: { documentsDirectory: string; dataDirectory: string } };
}

/** So much of a film is in the memory at once. */
const portionSize = 8 * 1024 * 1024;

function readPortion(part: Blob): Promise<Blob> {
  return new Promise((success, failure) => {
    const reader = new FileReader();
    reader.onload = () => success(new Blob([reader.result as ArrayBuffer]));
    reader.onerror = () => failure(reader.error);
    reader.readAsArrayBuffer(part);
  });
}

function resolve<Entry extends ShellEntry>(url: string): Promise<Entry> {
  return new Promise((success, failure) => {
    const { resolveLocalFileSystemURL: find } = window as FilePlugins;
    if (find) find(url, success, failure);
    else failure(new Error("There is no file system"));
  });
}

const contentOf = (entry: ShellFile) =>
  new Promise<ShellContent>((success, failure) => entry.file(success, failure));

/** The file system of the native shell. Everything rejects outside the shell. */
export const shellFiles = {
  /** A copy of the file at an address: the phone may empty the folder in which it lies. */
  async fileAt(path: string): Promise<File> {
    await shellReady;
    const entry = await resolve<ShellFile>(path).catch(() =>
      resolve<ShellFile>(shellFiles.normalizePath(path)),
    );
    const content = await contentOf(entry);
    const portions: Blob[] = [];
    for (let start = 0; start < content.size; start += portionSize) {
      portions.push(await readPortion(content.slice(start, Math.min(start + portionSize, content.size))));
    }
    return namedFile(new Blob(portions, { type: content.type ?? "" }), content.name);
  },

  /** Cameras and recorders write their paths in many ways. */
  normalizePath(path: string): string {
    const segments = path.split(":").at(-1)!.split("/");
    return `file:///${segments.filter(Boolean).join("/")}`;
  },

  /** The folder for downloads; on Android a folder inside the app's own data. */
  get location(): string {
    const places = (window as FilePlugins).cordova?.file;
    return Platform.isIOS ? (places?.documentsDirectory ?? "") : `${places?.dataDirectory ?? ""}Documents/`;
  },

  /** Makes the folder for downloads when it is missing. */
  async downloadFolder(): Promise<ShellFolder> {
    await shellReady;
    if (Platform.isIOS) return resolve<ShellFolder>(shellFiles.location);
    const data = await resolve<ShellFolder>((window as FilePlugins).cordova?.file?.dataDirectory ?? "");
    return new Promise((success, failure) =>
      data.getDirectory("Documents", { create: true }, success, failure),
    );
  },

  async entries(folder: ShellFolder): Promise<ShellEntry[]> {
    const reader = folder.createReader();
    const all: ShellEntry[] = [];
    for (;;) {
      // A reader hands its entries over in portions; an empty one is the last.
      const portion = await new Promise<ShellEntry[]>((success, failure) =>
        reader.readEntries(success, failure),
      );
      if (portion.length === 0) return all;
      all.push(...portion);
    }
  },

  file(folder: ShellFolder, name: string, create: boolean): Promise<ShellFile> {
    return new Promise((success, failure) => folder.getFile(name, { create }, success, failure));
  },

  sizeOf: async (file: ShellFile): Promise<number> => (await contentOf(file)).size,

  remove(file: ShellFile): Promise<void> {
    return new Promise((success, failure) => file.remove(success, failure));
  },

  async write(file: ShellFile, content: Blob): Promise<void> {
    const writer = await new Promise<ShellWriter>((success, failure) => file.createWriter(success, failure));
    return new Promise((success, failure) => {
      // The end is also reported after an error, which then has settled this already.
      writer.onerror = failure;
      writer.onwriteend = success;
      writer.write(content);
    });
  },
};
