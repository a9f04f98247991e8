/**
 * Builds both targets into `dist`, or into the folder that it is given, each with its own screens, and holds the
 * JavaScript of their first screens against its budget.
 */
import { existsSync, renameSync } from "node:fs";
import { resolve } from "node:path";
import { gzipSync } from "node:zlib";
import { build, type Rolldown } from "vite";
import { missingSettings } from "../build-settings";
import { completeLicenses } from "./licenses";
import { clientPart, englishPart, filesWith, shellPart } from "./startFiles";

/** Gzipped kilobytes. */
const budgets = [
  { what: "before sign-in", parts: [clientPart, englishPart], most: 250 },
  { what: "until the shell is shown", parts: [clientPart, englishPart, shellPart], most: 330 },
];
const largePart = 100;
/** What a build must not carry, however it came in. */
const foreign: Record<string, RegExp> = {
  phone: /\/src\/(admin|authoring|calls\/video)\//,
  web: /\/src\/calls\/phone\//,
};

const missing = missingSettings(process.env);
if (missing.length > 0) {
  console.error(`\nThe build lacks these settings, which README.md explains:\n  ${missing.join("\n  ")}\n`);
  process.exit(1);
}

const site = resolve(process.argv[2] ?? "dist");
let hasFailed = false;
for (const target of ["web", "phone"]) {
  const folder = `${site}/${target}`;
  const options = { mode: target, logLevel: "warn", build: { outDir: folder } } as const;
  const { output } = (await build(options)) as Rolldown.RolldownOutput;
  if (existsSync(`${folder}/phone.html`)) renameSync(`${folder}/phone.html`, `${folder}/index.html`);
  completeLicenses(`${folder}/licenses.md`);

  const sizes = new Map(
    output.map((file) => [file.fileName, file.type === "chunk" ? gzipSync(file.code).length / 1024 : 0]),
  );
  const start = filesWith(output, ...budgets.flatMap(({ parts }) => parts));
  for (const { what, parts, most } of budgets) {
    const size = [...filesWith(output, ...parts)].reduce((sum, name) => sum + sizes.get(name)!, 0);
    hasFailed ||= size > most;
    console.log(
      `${target}: ${size.toFixed(0)} of ${most} KB of JavaScript ${what}${size > most ? " — too much" : ""}`,
    );
  }
  const strays = output.flatMap((file) =>
    file.type === "chunk" ? file.moduleIds.filter((id) => foreign[target]!.test(id)) : [],
  );
  if (strays.length) console.log(`${target}: holds what only the other build needs: ${strays.join(", ")}`);
  hasFailed ||= strays.length > 0;
  const large = [...sizes].filter(([name, size]) => size > largePart && !start.has(name));
  console.log(
    `${target}: large later parts: ${large.map(([name, size]) => `${name} ${size.toFixed(0)} KB`).join(", ") || "none"}`,
  );
}
if (hasFailed) process.exit(1);
