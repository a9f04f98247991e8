import type { AnswerPart, LongAnswer } from "./answerReader";
import AnswerReader from "./answerReader?worker&inline";

/** Milliseconds after which a worker that says nothing counts as dead. */
const longestSilence = 20_000;

let reader: Promise<Worker | undefined> | undefined;

/** None where the browser, or the shell around it, allows no worker. */
export function answerReader(): Promise<Worker | undefined> {
  reader ??= new Promise<Worker>((resolve, reject) => {
    const worker = new AnswerReader();
    worker.onmessage = () => resolve(worker);
    worker.onerror = reject;
    setTimeout(reject, longestSilence);
  }).catch(() => undefined);
  return reader;
}

/**
 * Reads the body of an answer in the worker. Between the parts in which that hands it over, the page can do other
 * things. It finds no answer in a body that isn't whole, and none when the worker dies over it.
 */
export function readAside(worker: Worker, body: Blob): Promise<LongAnswer | undefined> {
  const { port1, port2 } = new MessageChannel();
  const lists: Record<string, unknown[]> = {};
  return new Promise((resolve) => {
    const finish = (answer?: LongAnswer) => {
      clearTimeout(timeout);
      port1.close();
      resolve(answer);
    };
    const timeout = setTimeout(() => {
      worker.terminate();
      reader = undefined;
      finish();
    }, longestSilence);
    port1.onmessage = ({ data: part }: MessageEvent<AnswerPart>) => {
      if ("entries" in part) {
        lists[part.list] ??= [];
        lists[part.list]!.push(...part.entries);
        return;
      }
      const data = part.answer?.data ?? {};
      for (const [list, entries] of Object.entries(lists)) {
        const page = data[list]!;
        if (Array.isArray(page)) data[list] = entries;
        else page.entries = entries;
      }
      finish(part.answer);
    };
    worker.postMessage(body, [port2]);
  });
}
