import { execFileSync } from "node:child_process";
import { serveFrom } from "../scripts/site";

/** Apart from the one that `npm start` may be serving. */
export const folder = ".cache/bench/client";

let isBuilt = Boolean(process.env.NOBUILD);

/** The client as a web server would serve it. It is built once a run. */
export function builtClient(): ReturnType<typeof serveFrom> {
  if (!isBuilt) execFileSync("npx", ["tsx", "scripts/build.ts", folder]);
  isBuilt = true;
  return serveFrom(folder);
}
