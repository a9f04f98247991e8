/*
 * Tables of inputs and expected answers pin down how a MIME type, a file name or a bare extension
 * becomes a kind, an icon or a MIME type. The calls are lookups that keep no state, so the cases
 * depend on no order. Several rows hold the edges, such as empty text, undefined and a name
 * without a dot.
 */
import { describe, expect, test } from "vitest";
import { FileKinds } from "./FileKinds";

test.each([
  ["image/png", ["image", "png", true]],
  ["a/b/c", ["a", "c", true]],
  ["image", ["unknown", "unknown", false]],
  ["", ["unknown", "unknown", false]],
  [undefined, ["unknown", "unknown", false]],
])("the MIME type %s splits into %j", (type, parts) => {
  expect(FileKinds.splitContentType(type)).toEqual(parts);
});

// "README" has no dot, so its last part is the whole name. The last part of "Notes." is empty, so
// the whole name stands in for it.
test.each([
  ["Report.PDF", "pdf"],
  ["archive.tar.gz", "gz"],
  ["README", "readme"],
  ["Notes.", "notes."],
  ["", ""],
  [undefined, undefined],
])("the extension of %s is %s", (name, extension) => {
  expect(FileKinds.extensionFromFile(name)).toBe(extension);
});

describe("a text is taken as an extension unless told to be a file name", () => {
  // The "constructor" row needs the lookup to ask for own keys: plain objects inherit a property
  // of that name.
  test.each([
    ["pdf", false, "application/pdf"],
    ["PNG", false, "image/png"],
    ["a.pdf", false, undefined],
    ["a.pdf", true, "application/pdf"],
    ["a.constructor", true, undefined],
    ["picture.webp", true, undefined],
    [undefined, true, undefined],
  ])("%s (file name: %s) has the MIME type %s", (text, isFileName, type) => {
    expect(FileKinds.mimeFromExtension(text, isFileName)).toBe(type);
  });
});

test.each([
  { name: "slides.odt", kind: "slides", icon: "file-powerpoint", universal: true },
  { name: "sound.sln", kind: "audio", icon: "fas fa-play-circle", universal: false },
  { name: "a.xlsx", kind: "spreadsheet", icon: "file-excel", universal: true },
  { name: "a.txt", kind: "text", icon: "file-alt", universal: false },
  { name: "a.zip", kind: "file", icon: "file", universal: false },
])("$name is of the kind $kind", ({ name, kind, icon, universal }) => {
  expect(FileKinds.kindFromName(name, true)).toBe(kind);
  expect(FileKinds.iconFromName(name, true)).toBe(icon);
  expect(FileKinds.isUniversalDocument(name, true)).toBe(universal);
});

// "application" is no telling primary type, so the name decides; "image" is one, and wins over a
// name in ".pdf".
test.each([
  ["audio/mpeg", undefined, "fas fa-play-circle"],
  ["application/octet-stream", "a.zip", "file"],
  ["application/pdf", "a.pdf", "file-pdf"],
  ["image/png", "a.pdf", "image"],
  [undefined, "a.docx", "file-word"],
  [undefined, undefined, "file"],
])("the icon for the type %s and the name %s is %s", (type, name, icon) => {
  expect(FileKinds.iconFromFileInfo(type, name)).toBe(icon);
});
