import { say } from "../../locales/say";
import { currentContext } from "../support/currentContext";
import { EventBus } from "../support/EventBus";
import { LocalStore } from "../support/LocalStore";
import { Log } from "../support/Log";
import { Platform } from "../support/Platform";
import { StorageKeys } from "../support/StorageKeys";
import { Util } from "../support/Util";
import { fileNameOf } from "./attachmentAddress";
import { FileKinds } from "./FileKinds";
import type { LocalFileRecord } from "./LocalFileRecord";
import { type ShellEntry, type ShellFile, shellFiles } from "./shellFiles";

type Progress = { bytesReceived: number; totalBytesToReceive: number };

interface TransferPlugin {
  BackgroundDownloader: new () => {
    createDownload(
      url: string,
      target: ShellFile,
    ): {
      startAsync(): {
        then(
          success: () => void,
          failure: (error: unknown) => void,
          progress: (report: Progress) => void,
        ): void;
      };
    };
  };
}

function lastSegment(url: string): string {
  return url.split("/").at(-1) || "Download";
}

function keyOf(file: string): string {
  return `${StorageKeys.localFile}:${file}`;
}

const withoutQuery = (url = "") => url.replace(/[?#].*$/, "");

const isOwn = (record?: Partial<LocalFileRecord>) => !record?.owner || record.owner === currentContext.userId;

/** Files of different addresses often have the same name ("image.jpg"); each keeps a file of its own. */
function withFreeName(record: LocalFileRecord): LocalFileRecord {
  let { file } = record;
  for (let count = 2; ; count++) {
    const known = FileDownloader.getFileInfo(file);
    const isSame = isOwn(known) && withoutQuery(known?.url) === withoutQuery(record.url);
    if (!known?.url || isSame) return { ...record, file };
    file = record.file.replace(/(\.[^.]*)?$/, `-${count}$1`);
  }
}

function announce(kind: "progress" | "success" | "fail", record: LocalFileRecord): void {
  EventBus.send(EventBus.FileDownload, kind, record);
}

/** Saves files into the app's own folder on the device, and knows what is there. */
export const FileDownloader = {
  get location(): string {
    return shellFiles.location;
  },

  /** Does nothing outside the shell. The type is that of the address, whatever the caller believes. */
  async backgroundSave(url: string, _contentType?: string | null, size?: number | null): Promise<void> {
    if (Platform.notNative) return;
    const record = withFreeName(FileDownloader.infoFromUrl(url, size));
    FileDownloader.setInfo(record);
    Log.info(`saving file ${record.name}`);
    try {
      await (Platform.isIOS ? saveIos(record) : saveAndroid(record));
    } catch (failure) {
      Log.error(`Error saving ${record.name}: ${Log.text(failure)}`);
      const failed: LocalFileRecord = { ...record, status: "error" };
      FileDownloader.setInfo(failed);
      window.alert(say("file.not-downloaded", "Failed to download"));
      announce("fail", failed);
      await removeFile(record.file).catch(() => {});
    }
  },

  /** Saves what the client has written itself. Rejects, and leaves no part of it, when there is no room. */
  async keep(name: string, content: Blob): Promise<void> {
    const record = withFreeName(FileDownloader.infoFromUrl(name, content.size));
    try {
      await keepFile(record, content);
    } catch (failure) {
      await removeFile(record.file).catch(() => {});
      throw failure;
    }
  },

  infoFromUrl(url: string, size?: number | null): LocalFileRecord {
    const name = lastSegment(withoutQuery(url));
    // Only a plain ending counts: whatever else follows a dot could not stand in a file name.
    const extension = /\.([a-z0-9]+)$/i.exec(name)?.[1];
    const title = Util.slugify(extension ? name.slice(0, -extension.length - 1) : name);
    return {
      file: extension ? `${title}.${extension}` : title,
      url,
      contentType: FileKinds.mimeFromExtension(extension),
      name,
      status: "downloading",
      size,
      created: new Date().toISOString(),
      owner: currentContext.userId,
    };
  },

  setInfo(record: LocalFileRecord): void {
    LocalStore.Instance.setGlobalItem(keyOf(record.file), JSON.stringify(record));
  },

  getFileInfo(nameOrUrl?: string): Partial<LocalFileRecord> | undefined {
    if (!nameOrUrl) return undefined;
    return Util.safeParse(LocalStore.Instance.getGlobalItem(keyOf(lastSegment(nameOrUrl))), {});
  },

  /** Whether all of the file is there, for the person who is signed in. */
  isReady: (file: string): boolean => {
    const record = FileDownloader.getFileInfo(file);
    return record?.status === "complete" && isOwn(record);
  },

  async readDirectory(
    receive: (entries: ShellEntry[]) => void,
    failure: (error: unknown) => void,
  ): Promise<void> {
    if (Platform.notNative) return;
    Log.info(`reading directory ${FileDownloader.location}`);
    try {
      const folder = await shellFiles.downloadFolder();
      Log.info("Got directory entry reader");
      receive(await shellFiles.entries(folder));
    } catch (error) {
      failure(error);
    }
  },

  /** The file's record stays; saving the file again replaces it. */
  async deleteFile(entry: ShellEntry, done: () => void): Promise<void> {
    try {
      await removeFile(entry.name);
      done();
    } catch (failure) {
      Log.error(failure);
    }
  },

  /** Whoever has left this device leaves no file here, nor its name in the list. */
  async forget(): Promise<void> {
    for (const key of LocalStore.Instance.keysFrom(`${StorageKeys.localFile}:`)) {
      const file = key.slice(keyOf("").length);
      if (isOwn(FileDownloader.getFileInfo(file))) continue;
      // One that is gone already has nothing to remove.
      await removeFile(file).catch((failure) => Log.info(`No file ${file}: ${Log.text(failure)}`));
      LocalStore.Instance.removeObject(key);
    }
  },
};

async function removeFile(name: string): Promise<void> {
  const folder = await shellFiles.downloadFolder();
  await shellFiles.remove(await shellFiles.file(folder, name, false));
}

async function createTarget(record: LocalFileRecord): Promise<ShellFile> {
  const folder = await shellFiles.downloadFolder();
  Log.info(`creating: ${record.name}`);
  return shellFiles.file(folder, record.file, true);
}

/** The shell goes on with the transfer while the web view sleeps. */
async function saveIos(record: LocalFileRecord): Promise<void> {
  Log.info(`Destination dir ${FileDownloader.location}`);
  const target = await createTarget(record);
  Log.info(`saving: ${target.name}`);
  Log.info(`source: ${record.name}`);

  const { BackgroundTransfer } = window as { BackgroundTransfer?: TransferPlugin };
  if (!BackgroundTransfer) throw new Error("There is no background download service");
  const download = new BackgroundTransfer.BackgroundDownloader().createDownload(record.url, target);
  let latest = record;
  await new Promise<void>((success, failure) =>
    download.startAsync().then(success, failure, ({ bytesReceived, totalBytesToReceive }) => {
      latest = { ...latest, bytesReceived, totalBytesToReceive, status: "progress" };
      announce("progress", latest);
    }),
  );

  const saved: LocalFileRecord = {
    ...FileDownloader.getFileInfo(record.file),
    ...latest,
    status: "complete",
  };
  FileDownloader.setInfo(saved);
  announce("success", saved);
  window.alert(say("file.downloaded", "Download success for {name}", { name: fileNameOf(record.name) }));
}

async function saveAndroid(record: LocalFileRecord): Promise<void> {
  const response = await fetch(record.url);
  if (!response.ok) throw new Error(`The server answered ${response.status}`);
  const content = await response.blob();
  Log.info(`download complete for ${record.file}`);

  await keepFile(record, content);
}

async function keepFile(record: LocalFileRecord, content: Blob): Promise<void> {
  const target = await createTarget(record);
  Log.info("writing file");
  await shellFiles.write(target, content);
  FileDownloader.setInfo({ ...record, status: "complete" });
  window.alert(say("file.saved", "File saved successfully"));
}
