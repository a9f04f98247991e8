/** `npm test`: everything that must hold before a change lands, each step stopping the run. */
import "./ensure.mjs";
import { execSync, spawnSync } from "node:child_process";

const hasChromium = () => spawnSync("chromium", ["--version"]).status === 0;

/** A browser of one's own can be named with CHROMIUM; on Debian the system's package serves. */
function ensureChromium() {
  if (process.env.CHROMIUM || hasChromium()) return;
  console.log("Installing Chromium …");
  const sudo = process.getuid?.() === 0 ? "" : "sudo ";
  execSync(`${sudo}apt-get update -qq && ${sudo}apt-get install -y -qq chromium`, { stdio: "inherit" });
}

const steps = [
  ["types", "npx tsx scripts/contract.ts && npx tsc -p ."],
  ["lint", "npx biome ci --diagnostic-level=error ."],
  ["imports", "npx tsx scripts/imports.ts"],
  ["unit tests", "npx vitest run"],
  ["builds", "npx tsx scripts/build.ts"],
  ["browser tests", "npx playwright test"],
];

ensureChromium();
for (const [name, command] of steps) {
  console.log(`\n— ${name}`);
  const { status } = spawnSync(command, { shell: true, stdio: "inherit" });
  if (status !== 0) {
    console.error(`\n${name} failed`);
    process.exit(status ?? 1);
  }
}
