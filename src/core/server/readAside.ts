import type { AnswerPart, LongAnswer, LongQuestion } from "./answerReader";
import AnswerReader from "./answerReader?worker&inline";
import { sessionLoaded } from "./sessionEvents";

let reader: Promise<Worker | undefined> | undefined;

/** None where the browser, or the shell around it, allows no worker. */
export function answerReader(): Promise<Worker | undefined> {
  reader ??= new Promise<Worker>((resolve, reject) => {
    const worker = new AnswerReader();
    worker.onmessage = () => resolve(worker);
    worker.onerror = reject;
  }).catch(() => undefined);
  return reader;
}

// A worker takes some frames to start, and the first list shouldn't wait for it.
sessionLoaded.listen(answerReader);

/** Asks from the worker. Between the parts in which it hands the answer over, the page can do other things. */
export function readAside(
  worker: Worker,
  question: LongQuestion,
): Promise<{ status: number; answer?: LongAnswer }> {
  const { port1, port2 } = new MessageChannel();
  const lists: Record<string, unknown[]> = {};
  return new Promise((resolve, reject) => {
    port1.onmessage = ({ data: part }: MessageEvent<AnswerPart>) => {
      if ("entries" in part) {
        lists[part.list] ??= [];
        lists[part.list]!.push(...part.entries);
        return;
      }
      port1.close();
      if ("failure" in part) return reject(new Error(part.failure));
      for (const [list, entries] of Object.entries(lists)) part.answer!.data![list]!.entries = entries;
      resolve(part);
    };
    worker.postMessage(question, [port2]);
  });
}
