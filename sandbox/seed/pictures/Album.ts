import { readFileSync } from "node:fs";
import { idOf } from "../../ids";
import type { StoredFile } from "../../Platform";
import type { Attachment } from "../../records";
import { storagePath } from "../../storage";
import { paintLandscape } from "./paintLandscape";
import { paintDesk, paintMeal } from "./paintTable";

export type PictureKind = "landscape" | "meal" | "desk" | "film";

const painters = { landscape: paintLandscape, meal: paintMeal, desk: paintDesk };
/** Each kind has that many motifs, so that the paint dries before somebody has scrolled on. */
const motifs = 12;

const painted = new Map<string, Buffer>();

function once(key: string, make: () => Buffer): Buffer {
  const content = painted.get(key) ?? make();
  painted.set(key, content);
  return content;
}

const media = (name: string, contentType: string): StoredFile => ({
  contentType,
  get content() {
    return once(name, () => readFileSync(new URL(`../media/${name}`, import.meta.url)));
  },
});

const film = media("sailing.webm", "video/webm");
const filmPoster = media("sailing.jpg", "image/jpeg");

/** The photos and films of an organisation's people. No photo is shipped: each is painted when it is first seen. */
export class Album {
  readonly attachments: Attachment[] = [];
  readonly files = new Map<string, StoredFile>();

  constructor(private readonly orgId: string) {}

  /** Adds one and answers with its attachment. */
  add(kind: PictureKind, userId: string, createdAt: string): Attachment {
    const number = this.attachments.length;
    const id = idOf(`${this.orgId}/picture/${number}`);
    const place = `${storagePath}${this.orgId}/${id}`;
    const isFilm = kind === "film";
    const fileName = isFilm ? `evening-${number}.webm` : `photo-${number}.png`;
    const attachment: Attachment = {
      id,
      orgId: this.orgId,
      userId,
      fileName,
      contentType: isFilm ? "video/webm" : "image/png",
      contentLength: isFilm ? 174_344 : 200_000,
      asyncStatus: "complete",
      createdAt,
      updatedAt: createdAt,
      path: `${place}/${fileName}`,
    };
    this.attachments.push(attachment);
    if (kind === "film") {
      // The platform converts films and takes a picture of each.
      this.files.set(attachment.path, film);
      this.files.set(`${place}/evening-${number}-mobile.mp4`, film);
      this.files.set(`${place}/evening-${number}-preview.0000000.jpg`, filmPoster);
    } else {
      // Each org begins with another one.
      const motif = (number + Number.parseInt(this.orgId.slice(0, 2), 16)) % motifs;
      this.files.set(attachment.path, {
        contentType: "image/png",
        get content() {
          return once(`${kind} ${motif}`, () => painters[kind](motif));
        },
      });
    }
    return attachment;
  }
}
