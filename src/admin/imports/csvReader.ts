/** Runs beside the page, which would stand still while it reads a large file. */
import { parseCsv } from "./parseCsv";

addEventListener("message", async ({ data }: MessageEvent<File>) => {
  try {
    postMessage(parseCsv(await data.text()));
  } catch {
    postMessage(undefined);
  }
});
