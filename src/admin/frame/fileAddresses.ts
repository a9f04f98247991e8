import { AttachmentKind } from "../../core/files/AttachmentKind";
import { AttachmentModel } from "../../core/files/AttachmentModel";
import { typedAttachment } from "../../core/files/typedAttachment";
import type { Changes, Fields } from "../../core/saving/mergeFields";
import { Refusal } from "../../core/server/Refusal";
import type { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";

/** Seconds before each question for an address. */
const pauses = [0, 1, 1, 2, 2, 4, 4, 6, 10];
/** A server that fails more often fails on this file, or takes no change either. */
const mostFailures = 3;

/** A file as an attachment field stores it, up to where its address is missing. */
const lacking = /\{\s*"attachment":\s*"([^"]+)"(?=(?:,\s*"relation":\s*"[^"]*")?\s*\})/g;

const lackingIn = (fields: Fields): string[] =>
  Object.values(fields).flatMap((text) =>
    typeof text === "string" ? [...text.matchAll(lacking)].map(([, id]) => id!) : [],
  );

/**
 * Completes the files that were added to a record's documents. Members' screens show a picture from its address, which
 * some platforms give it only seconds after it was stored: by then, its field may have left the screen.
 */
export async function withFileAddresses({ changes, from }: Changes, visit: Visit): Promise<Fields> {
  const older = lackingIn(from);
  const ids = lackingIn(changes).filter((id) => !older.includes(id));
  if (ids.length === 0) return changes;
  const found = await Promise.all(
    [...new Set(ids)].map(async (id) => [id, await findAddress(id, visit)] as const),
  );
  const addresses = new Map(found);
  const fill = (text: string) =>
    text.replace(lacking, (file, id: string) => {
      const url = addresses.get(id);
      return url ? `${file},"url":${JSON.stringify(url)}` : file;
    });
  return Object.fromEntries(
    Object.entries(changes).map(([field, value]) => [field, typeof value === "string" ? fill(value) : value]),
  );
}

/** Nothing where the file is gone or not for this admin, or still has none after half a minute. */
async function findAddress(id: string, visit: Visit): Promise<string | undefined> {
  const files = visit.of(new AttachmentModel());
  let failures = 0;
  for (const seconds of pauses) {
    await new Promise((goOn) => setTimeout(goOn, seconds * 1000));
    try {
      const file = (await files.find(id)).data?.attachment;
      // A film can take minutes, and members' screens find it by its id.
      if (!file || file.url || typedAttachment(file).primary === AttachmentKind.Video)
        return file?.url ?? undefined;
    } catch (failure) {
      Log.error(failure);
      failures += 1;
      if (failure instanceof Refusal || failures === mostFailures) return undefined;
    }
  }
  return undefined;
}
