/** Prints the texts of the client's own that no language has yet, for whoever translates them next. */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";

const catalogue = (path: string): Record<string, string> => JSON.parse(readFileSync(path, "utf8"));

/** The English texts that stand beside their ids in the code. */
export function textsInCode(): Map<string, string> {
  const files = readdirSync("src", { recursive: true, encoding: "utf8" });
  const sources = files
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .map((file) => readFileSync(join("src", file), "utf8"));
  const pairs = sources.flatMap((source) => [
    ...source.matchAll(
      /\bid(?:=|:\s*)"([^"]+)"\s*,?\s*(?:defaultMessage|text)(?:=|:\s*)"((?:[^"\\]|\\.)*)"/g,
    ),
    ...source.matchAll(/<ScreenTitle id="([^"]+)" label="([^"]+)"/g),
  ]);
  return new Map(pairs.map(([, id, text]) => [id!, text!]));
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? "").href) {
  const known = { ...catalogue("src/locales/en.json"), ...catalogue("src/locales/own/de.json") };
  const missing = [...textsInCode()].filter(([id]) => !(id in known));
  console.log(JSON.stringify(Object.fromEntries(missing.sort()), null, 2));
}
