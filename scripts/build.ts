/** Builds both targets, each with its own screens, and holds the JavaScript of their first screens against its budget. */
import { appendFileSync, existsSync, readdirSync, readFileSync, renameSync } from "node:fs";
import { gzipSync } from "node:zlib";
import { build, type Rolldown } from "vite";
import { missingSettings } from "../build-settings";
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

/** Whose style sheets, fonts and icons the build holds; those of scripts name themselves. */
const styles = ["@fontsource/lato", "@fontsource/pt-sans", "@fortawesome/fontawesome-free", "bootstrap"];

function addLicenses(file: string): void {
  for (const name of styles) {
    const folder = `node_modules/${name}`;
    const license = readdirSync(folder).find((entry) => /^licen[sc]e/i.test(entry));
    if (!license) throw new Error(`${name} has no license file`);
    appendFileSync(file, `\n## ${name}\n\n${readFileSync(`${folder}/${license}`, "utf8")}`);
  }
}

const missing = missingSettings(process.env);
if (missing.length > 0) {
  console.error(`\nThe build lacks these settings, which README.md explains:\n  ${missing.join("\n  ")}\n`);
  process.exit(1);
}

let hasFailed = false;
for (const target of ["web", "phone"]) {
  const folder = `dist/${target}`;
  const { output } = (await build({ mode: target, logLevel: "warn" })) as Rolldown.RolldownOutput;
  if (existsSync(`${folder}/phone.html`)) renameSync(`${folder}/phone.html`, `${folder}/index.html`);
  addLicenses(`${folder}/licenses.md`);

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
