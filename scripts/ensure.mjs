/** Installs and makes what is missing, so that one command is enough on a fresh clone. Runs on plain Node.js. */
import { execSync } from "node:child_process";
import { existsSync, readFileSync, statSync } from "node:fs";

const needed = JSON.parse(readFileSync("package.json", "utf8")).engines.node.replace(">=", "");
const isOlder = needed.localeCompare(process.versions.node, "en", { numeric: true }) > 0;
if (isOlder) {
  console.error(`This needs Node.js ${needed} or newer; ${process.versions.node} is running.`);
  process.exit(1);
}

const isOutdated = (made, source) =>
  !existsSync(made) || statSync(made).mtimeMs < statSync(source).mtimeMs - 1000;
const run = (command) => execSync(command, { stdio: "inherit" });

if (isOutdated("node_modules/.package-lock.json", "package-lock.json")) {
  const isFresh = process.env.CI || !existsSync("node_modules/.bin/tsx");
  if (isFresh) console.log("Installing packages …");
  run(`npm ${isFresh ? "ci" : "install"} --include=dev --no-audit --no-fund --loglevel=error`);
}
for (const endpoint of ["user", "admin"]) {
  if (isOutdated(`src/core/server/contract/${endpoint}.d.ts`, `contract/${endpoint}.graphql`))
    run("npx tsx scripts/contract.ts");
}
