import { say } from "../../locales/say";
import { safeParse } from "../support/documents/safeParse";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { currentContext } from "../support/records/currentContext";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { fileAddress, fileNameOf } from "./attachmentAddress";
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

/** Some file systems take the accents of a name apart. */
function keyOf(file: string): string {
  return `${StorageKeys.localFile}:${file.normalize()}`;
}

const withoutQuery = (url = "") => url.replace(/[?#].*$/, "");

const isOwn = (record?: Partial<LocalFileRecord>) => !record?.owner || record.owner === currentContext.userId;

const isSameFile = (one: LocalFileRecord, other?: Partial<LocalFileRecord>) =>
  isOwn(other) && withoutQuery(other?.url) === withoutQuery(one.url);

/** The files that are being loaded. */
const underWay = new Set<string>();

/**
 * Files of different addresses often have the same name ("image.jpg"); each keeps a file of its own. So does one that
 * is loaded again, until all of it is there.
 */
function withFreeName(record: LocalFileRecord): LocalFileRecord {
  let { file } = record;
  for (let count = 2; ; count++) {
    const known = FileDownloader.getFileInfo(file);
    const isLeftOver = known?.status !== "complete" && !underWay.has(file) && isSameFile(record, known);
    if (!known?.url || isLeftOver) return { ...record, file };
    file = record.file.replace(/(\.[^.]*)?$/, `-${count}$1`);
  }
}

const savedFiles = () =>
  LocalStore.Instance.keysFrom(`${StorageKeys.localFile}:`).map((key) => key.slice(keyOf("").length));

/** Removes a file from the device, and what is known about it. */
async function forgetFile(file: string): Promise<void> {
  // One that is gone already has nothing to remove.
  await removeFile(file).catch((failure) => Log.info(`No file ${file}: ${Log.text(failure)}`));
  LocalStore.Instance.removeObject(keyOf(file));
}

/** All of it is there, and takes the place of what was saved of it before. */
async function complete(record: LocalFileRecord): Promise<void> {
  const earlier = savedFiles().filter(
    (file) => file !== record.file && isSameFile(record, FileDownloader.getFileInfo(file)),
  );
  FileDownloader.setInfo(record);
  for (const file of earlier) await forgetFile(file);
}

/** The shell goes on with a transfer while the page starts anew: then the size alone tells that all of it is there. */
async function noteArrived(entry: ShellFile): Promise<void> {
  const record = FileDownloader.getFileInfo(entry.name);
  const isOpen =
    record?.size && record.status !== "complete" && !underWay.has(record.file ?? "") && isOwn(record);
  if (!isOpen || (await shellFiles.sizeOf(entry).catch(() => 0)) !== record.size) return;
  await complete({ ...(record as LocalFileRecord), status: "complete" });
}

/** The name as people read it, without what file systems refuse, and no longer than they take. */
function safeTitle(name: string): string {
  const title = name.replace(/[\\/:*?"<>|%#\p{Cc}]/gu, "-").trim();
  return title.slice(0, new TextEncoder().encodeInto(title, new Uint8Array(200)).read);
}

function announce(kind: "progress" | "success" | "fail", record: LocalFileRecord): void {
  EventBus.send(EventBus.FileDownload, kind, record);
}

/** Saves files into the app's own folder on the device, and knows what is there. */
export const FileDownloader = {
  get location(): string {
    return shellFiles.location;
  },

  /** Where the shell's viewers find a saved file. */
  addressOf: (file: string): string => FileDownloader.location + encodeURIComponent(file),

  /** Does nothing outside the shell. The type is that of the address, whatever the caller believes. */
  async backgroundSave(url: string, _contentType?: string | null, size?: number | null): Promise<void> {
    if (Platform.notNative) return;
    const record = withFreeName(FileDownloader.infoFromUrl(url, size));
    FileDownloader.setInfo(record);
    underWay.add(record.file);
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
    } finally {
      underWay.delete(record.file);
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
    const name = lastSegment(withoutQuery(fileAddress(url)));
    const [, title, ending = "", extension] = /^(.*?)(\.([a-z0-9]{1,10}))?$/is.exec(fileNameOf(name)) ?? [];
    return {
      file: safeTitle(title || "Download") + ending,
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
    return safeParse(LocalStore.Instance.getGlobalItem(keyOf(lastSegment(nameOrUrl))), {});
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
      const entries = await shellFiles.entries(folder);
      await Promise.all(entries.map((entry) => noteArrived(entry as ShellFile)));
      receive(entries);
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

  const saved: LocalFileRecord = { ...latest, status: "complete" };
  await complete(saved);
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
  await complete({ ...record, status: "complete" });
  window.alert(say("file.saved", "File saved successfully"));
}
