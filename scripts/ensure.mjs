/** Installs what is missing, so that one command is enough on a fresh clone. Runs on plain Node.js. */
import { execSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";

const installed = "node_modules/.package-lock.json";
if (!existsSync(installed) || statSync(installed).mtimeMs < statSync("package-lock.json").mtimeMs - 1000) {
  if (!existsSync("node_modules/.bin/tsx") || process.env.CI) {
    console.log("Installing packages …");
    execSync("npm ci --no-audit --no-fund --loglevel=error", { stdio: "inherit" });
  } else {
    execSync("npm install --no-audit --no-fund --loglevel=error", { stdio: "inherit" });
  }
}
