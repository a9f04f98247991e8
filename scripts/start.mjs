/** `npm start`: install, build, serve the client with its local platform. */
import "./ensure.mjs";
import "./freePorts.mjs";
import "./localHosts.mjs";
import { spawnSync } from "node:child_process";

const run = (...args) => spawnSync("npx", ["tsx", ...args], { stdio: "inherit" }).status ?? 1;

process.exitCode = run("scripts/build.ts") || run("scripts/serve.ts", ...process.argv.slice(2));
