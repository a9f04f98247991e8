/** Builds both targets and holds the JavaScript that a first screen needs against its budget. */
import { existsSync, readFileSync, renameSync, rmSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { build } from "vite";

type Chunk = { file: string; imports?: string[]; isEntry?: boolean };

const budgetKB = 250;

/** The entry with all that it imports statically: what the browser loads before anything is shown. */
function firstLoad(folder: string): number {
  const manifest: Record<string, Chunk> = JSON.parse(
    readFileSync(join(folder, ".vite/manifest.json"), "utf8"),
  );
  const seen = new Set<string>();
  const visit = (key: string): number => {
    const chunk = manifest[key];
    if (!chunk || seen.has(key)) return 0;
    seen.add(key);
    const own = chunk.file.endsWith(".js") ? gzipSync(readFileSync(join(folder, chunk.file))).length : 0;
    return own + (chunk.imports ?? []).reduce((sum, next) => sum + visit(next), 0);
  };
  return (
    Object.keys(manifest)
      .filter((key) => manifest[key]?.isEntry)
      .reduce((sum, key) => sum + visit(key), 0) / 1024
  );
}

let failed = false;
for (const target of ["web", "phone"]) {
  const folder = `dist/${target}`;
  await build({ mode: target, logLevel: "warn" });
  if (existsSync(`${folder}/phone.html`)) renameSync(`${folder}/phone.html`, `${folder}/index.html`);
  const size = firstLoad(folder);
  rmSync(`${folder}/.vite`, { recursive: true });
  const isOver = size > budgetKB;
  failed ||= isOver;
  console.log(
    `${target}: ${size.toFixed(0)} KB of gzipped JavaScript before sign-in (budget ${budgetKB} KB)${isOver ? " — too much" : ""}`,
  );
}
if (failed) process.exit(1);
