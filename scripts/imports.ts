/** Fails on static import cycles and on imports that point up the layers. */
import { existsSync, readdirSync, readFileSync, statSync } from "node:fs";
import { dirname, join, relative } from "node:path";

const layers = [
  "locales",
  "core/support",
  "core",
  "expressions",
  "core/org",
  "ui",
  "people",
  "dispatch",
  "streams",
  "chat",
  "pages",
  "programs",
  "calls",
  "admin",
  "authoring",
  "shell",
  "app",
];

const files = readdirSync("src", { recursive: true, encoding: "utf8" })
  .map((file) => join("src", file))
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$|\.d\.ts$/.test(file));

function resolve(from: string, to: string): string | undefined {
  const base = join(dirname(from), to);
  return [base, `${base}.ts`, `${base}.tsx`, join(base, "index.ts")].find(
    (file) => existsSync(file) && statSync(file).isFile() && /\.tsx?$/.test(file),
  );
}

/** `import type` and `import()` are free: the one vanishes, the other waits until it is used. */
function importsOf(file: string): string[] {
  const source = readFileSync(file, "utf8");
  return [
    ...source.matchAll(/^(?:import|export)\s+(?!type\b)(?:[\w*{][^;"']*?\sfrom\s+)?["'](\.[^"']+)["']/gm),
  ]
    .map((match) => resolve(file, match[1]!))
    .filter((target) => target !== undefined);
}

const graph = new Map(files.map((file) => [file, importsOf(file)]));
const faults: string[] = [];

const layerOf = (file: string) => {
  const path = relative("src", file);
  const matches = layers.filter((layer) => path.startsWith(`${layer}/`));
  return layers.indexOf(matches.sort((a, b) => b.length - a.length)[0] ?? "app");
};
for (const [file, targets] of graph) {
  for (const target of targets) {
    if (layerOf(target) > layerOf(file)) faults.push(`points up: ${file} → ${target}`);
  }
}

const done = new Set<string>();
function findCycle(file: string, path: string[]): void {
  const at = path.indexOf(file);
  if (at >= 0) {
    faults.push(`cycle: ${[...path.slice(at), file].join(" → ")}`);
    return;
  }
  if (done.has(file)) return;
  for (const target of graph.get(file) ?? []) findCycle(target, [...path, file]);
  done.add(file);
}
for (const file of graph.keys()) findCycle(file, []);

for (const fault of faults) console.error(fault);
console.log(`${files.length} files, ${faults.length} import faults`);
process.exitCode = faults.length ? 1 : 0;
