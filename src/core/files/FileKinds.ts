import { AttachmentKind } from "./AttachmentKind";
import { extensionMimeMap } from "./extensionMimeMap";
import { FileKind } from "./FileKind";

type Text = string | null | undefined;

const unknown = "file";

/** Icon names are those of `FaIcon`: a bare name is the light icon of that name. */
const iconMap: Record<FileKind, string> = {
  image: "image",
  video: "video",
  audio: "fas fa-play-circle",
  document: "file-word",
  spreadsheet: "file-excel",
  slides: "file-powerpoint",
  pdf: "file-pdf",
  file: unknown,
  text: "file-alt",
};

/** No extension is listed twice; all others are of the kind "file". */
const extensionMap: Partial<Record<FileKind, string[]>> = {
  image: ["png", "jpg", "jpeg", "gif", "bmp", "tiff", "svg", "tif"],
  video: ["webm", "mp4", "mov", "avi", "wmv", "mts", "flv"],
  audio: ["mp3", "wav", "aiff", "au", "ape", "wv", "m4a", "ogg", "oga", "sln", "vox"],
  document: ["doc", "docx"],
  spreadsheet: ["xls", "xlsx"],
  slides: ["ppt", "pptx", "odt"],
  pdf: ["pdf"],
  text: ["txt"],
};

const universalDocuments: FileKind[] = [
  FileKind.Document,
  FileKind.Spreadsheet,
  FileKind.Slides,
  FileKind.PDF,
];

/**
 * Decides what kind of file something is: from a MIME type, a file name or an extension. `isFileName` tells
 * whether a text is a whole file name or an extension already.
 */
export const FileKinds = {
  Unknown: unknown,
  iconMap,
  extensionMap,
  extensionMimeMap,

  /** The first and last part of a MIME type, and whether it had both. */
  splitContentType(contentType?: Text): [primary: string, secondary: string, isWellFormed: boolean] {
    const parts = (contentType ?? "").split("/");
    return parts.length < 2 ? ["unknown", "unknown", false] : [parts[0]!, parts.at(-1)!, true];
  },

  /** Always in lower case. A name without an extension stands for itself. */
  extensionFromFile<T extends Text>(text: T, isFileName = true): T | string {
    if (!text) return text;
    const whole = text.toLowerCase();
    return (isFileName && whole.split(".").at(-1)) || whole;
  },

  mimeFromExtension(text: Text, isFileName = false): string | undefined {
    const extension = FileKinds.extensionFromFile(text, isFileName);
    return extension && Object.hasOwn(extensionMimeMap, extension) ? extensionMimeMap[extension] : undefined;
  },

  /** Whether an online document viewer can show the file. */
  isUniversalDocument(text: Text, isFileName = false): boolean {
    return universalDocuments.includes(FileKinds.kindFromName(text, isFileName));
  },

  iconFromName(text: Text, isFileName = false): string {
    return text ? iconMap[FileKinds.kindFromName(text, isFileName)] : unknown;
  },

  kindFromName(text: Text, isFileName = false): FileKind {
    return FileKinds.kindFromMap(FileKinds.extensionFromFile(text, isFileName) ?? "");
  },

  kindFromMap(extension: string): FileKind {
    const kinds = Object.keys(extensionMap) as FileKind[];
    return kinds.find((kind) => extensionMap[kind]?.includes(extension)) ?? FileKind.Generic;
  },

  iconFromPrimaryType(primary?: Text): string {
    switch (primary) {
      case AttachmentKind.Image:
        return iconMap.image;
      case AttachmentKind.Video:
        return iconMap.video;
      case AttachmentKind.Text:
        return iconMap.text;
      case AttachmentKind.Audio:
        return iconMap.audio;
      default:
        return unknown;
    }
  },

  /** The MIME type decides; where it says nothing telling, the name does. */
  iconFromFileInfo(contentType?: Text, name?: Text): string {
    const icon = contentType
      ? FileKinds.iconFromPrimaryType(FileKinds.splitContentType(contentType)[0])
      : unknown;
    return icon === unknown ? FileKinds.iconFromName(name, true) : icon;
  },
};
