/** Runs beside the page, which would stand still while it reads ten thousand records. */

import type { FormattedExecutionResult } from "graphql";

export type LongAnswer = FormattedExecutionResult<Record<string, { entries?: unknown[] | null } | null>>;

/** What the long lists hold comes first, in parts, and then the rest of the answer; none where it can't be read. */
export type AnswerPart = { list: string; entries: unknown[] } | { answer?: LongAnswer };

/** The page takes so many in a few milliseconds. */
const partLength = 200;

addEventListener("message", async ({ data, ports }: MessageEvent<Blob>) => {
  const tell = (part: AnswerPart) => ports[0]!.postMessage(part);
  try {
    const answer: LongAnswer = JSON.parse(await data.text());
    for (const [list, page] of Object.entries(answer.data ?? {})) {
      const entries = page?.entries ?? [];
      while (entries.length > 0) tell({ list, entries: entries.splice(0, partLength) });
    }
    tell({ answer });
  } catch {
    tell({});
  }
});
postMessage("ready");
