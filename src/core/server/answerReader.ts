/** Runs beside the page, which would stand still while it reads ten thousand records. */

import type { FormattedExecutionResult } from "graphql";

/** A list comes as it is, or as the entries of a page. */
export type LongAnswer = FormattedExecutionResult<
  Record<string, unknown[] | { entries?: unknown[] | null } | null>
>;

/** What the long lists hold comes first, in parts, and then the rest of the answer; none where it can't be read. */
export type AnswerPart = { list: string; entries: unknown[] } | { answer?: LongAnswer };

/** The page takes so many in a few milliseconds. */
const partLength = 200;

addEventListener("message", async ({ data, ports }: MessageEvent<Blob>) => {
  const tell = (part: AnswerPart) => ports[0]!.postMessage(part);
  try {
    const answer: LongAnswer = JSON.parse(await data.text());
    for (const [list, page] of Object.entries(answer.data ?? {})) {
      const entries = (Array.isArray(page) ? page : page?.entries) ?? [];
      for (let start = 0; start < entries.length; start += partLength) {
        tell({ list, entries: entries.slice(start, start + partLength) });
      }
      entries.length = 0;
    }
    tell({ answer });
  } catch {
    tell({});
  }
});
postMessage("ready");
