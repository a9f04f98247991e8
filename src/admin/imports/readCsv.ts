import CsvReader from "./csvReader?worker&inline";
import type { CsvFile } from "./parseCsv";

/** Rejects when the file can't be read. */
export function readCsv(file: File): Promise<CsvFile> {
  const worker = new CsvReader();
  const reading = new Promise<CsvFile>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<CsvFile | undefined>) =>
      data ? resolve(data) : reject(new Error("The file can't be read"));
    worker.onerror = reject;
  });
  worker.postMessage(file);
  return reading.finally(() => worker.terminate());
}
