/** Runs beside the page, which would stand still while it reads a large file. */
import { decodedText } from "./decodedText";
import { parseCsv } from "./parseCsv";

addEventListener("message", async ({ data }: MessageEvent<File>) => {
  try {
    postMessage(parseCsv(decodedText(await data.arrayBuffer())));
  } catch {
    postMessage(undefined);
  }
});
