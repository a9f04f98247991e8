/** Runs beside the page, which would stand still while it reads ten thousand records. */

export type LongQuestion = { address: string; request: RequestInit; longest: number };

export type LongAnswer = {
  data?: Record<string, { entries?: unknown[] | null } | null> | null;
  errors?: { message: string }[];
};

/** What the long lists hold comes first, in parts, and then the rest of the answer. */
export type AnswerPart =
  { list: string; entries: unknown[] } | { status: number; answer?: LongAnswer } | { failure: string };

/** The page takes so many in a few milliseconds. */
const partLength = 200;

addEventListener("message", async ({ data, ports }: MessageEvent<LongQuestion>) => {
  const tell = (part: AnswerPart) => ports[0]!.postMessage(part);
  try {
    const signal = AbortSignal.timeout(data.longest);
    const response = await fetch(data.address, { ...data.request, signal });
    // With many megabytes `response.json()` takes twice as long.
    const text = new TextDecoder().decode(await response.arrayBuffer());
    const answer: LongAnswer | undefined = response.ok ? JSON.parse(text) : undefined;
    for (const [list, page] of Object.entries(answer?.data ?? {})) {
      const { entries } = page ?? {};
      if (!entries) continue;
      while (entries.length > 0) tell({ list, entries: entries.splice(0, partLength) });
    }
    tell({ status: response.status, answer });
  } catch (failure) {
    tell({ failure: String(failure) });
  }
});
postMessage("ready");
