import { Platform } from "../support/Platform";

type Failure = (error: unknown) => void;

export interface ShellEntry {
  name: string;
  fullPath: string;
}

export interface ShellFile extends ShellEntry {
  file(success: (file: File) => void, failure: Failure): void;
  createWriter(success: (writer: ShellWriter) => void, failure: Failure): void;
  remove(success: () => void, failure: Failure): void;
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

function resolve<Entry extends ShellEntry>(url: string): Promise<Entry> {
  return new Promise((success, failure) => {
    const { resolveLocalFileSystemURL: find } = window as FilePlugins;
    if (find) find(url, success, failure);
    else failure(new Error("There is no file system"));
  });
}

/** The file system of the native shell. Everything rejects outside the shell. */
export const shellFiles = {
  async fileAt(url: string): Promise<File> {
    const entry = await resolve<ShellFile>(url);
    return new Promise((success, failure) => entry.file(success, failure));
  },

  /** The folder for downloads; on Android a folder inside the app's own data. */
  get location(): string {
    const places = (window as FilePlugins).cordova?.file;
    return Platform.isIOS ? (places?.documentsDirectory ?? "") : `${places?.dataDirectory ?? ""}Documents/`;
  },

  /** Makes the folder for downloads when it is missing. */
  async downloadFolder(): Promise<ShellFolder> {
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
