/** Which files the build makes of the code that a start needs, and how the page asks for all of them at once. */
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import type { Plugin, Rolldown } from "vite";
import { readBuildSettings } from "../build-settings.ts";

type BuiltFile = Rolldown.OutputAsset | Rolldown.OutputChunk;

const source = (path: string) => new RegExp(`/src/${path}\\.(tsx?|json)$`);

export const clientPart = source("app/(web|phone)");
/** Needed by whoever is signed in before they see anything. */
export const shellPart = source("(shell/root/SessionScreen|core/server/GraphEndpoint)");
/** Needed right after that; to sign out must be possible without network, too. */
const nextPart = source(
  "(chat/unread/UnreadCounter|core/outbox/Outbox|core/server/SessionTicker|people/profile/ProfileLeft|shell/screens/LogoutScreen)",
);
/** Most people start there. */
const firstScreen = source("streams/feed/StreamScreen");
export const englishPart = source("locales/en");

/**
 * Left to itself, the bundler cuts what lazy parts share into hundreds of small files, and some lines take them one
 * after the other. Each group takes what it imports with it, unless a group above has it.
 */
export const fileGroups = [
  { name: "client", test: clientPart },
  { name: "shell", test: shellPart },
  { name: "next", test: nextPart },
  // Registering needs it, and nothing else of the lists.
  { name: "phoneNumbers", test: /libphonenumber-js/ },
  // Grows with the number of parts: when the build calls it large, more of them must share what it takes.
  { name: "common", test: /\.(tsx?|m?js)$/, minShareCount: 35 },
  { name: "feed", test: source("(streams/feed/(StreamScreen|DispatchFeed)|ui/lists/LongList)") },
  // Shows phone numbers, which the feed doesn't wait for.
  { name: "people", test: source("people/users/UserListRow") },
].map((group, index, { length }) => ({ ...group, priority: length - index }));

/** The files with these modules, and those that they import, with their styles. */
export function filesWith(built: readonly BuiltFile[], ...parts: readonly RegExp[]): Set<string> {
  const names = new Set<string>();
  const add = (name: string) => {
    const file = built.find(({ fileName }) => fileName === name);
    if (names.has(name) || file?.type !== "chunk") return;
    names.add(name);
    for (const style of file.viteMetadata?.importedCss ?? []) names.add(style);
    file.imports.forEach(add);
  };
  for (const file of built) {
    const holds = (part: RegExp) => file.type === "chunk" && file.moduleIds.some((id) => part.test(id));
    if (parts.some(holds)) add(file.fileName);
  }
  return names;
}

/** The texts of each language, by their name in src/locales: "de", "own/de". */
function textFiles(built: readonly BuiltFile[]): Record<string, string> {
  const nameOf = (file: BuiltFile) =>
    file.type === "chunk" && /\/src\/locales\/(.+)\.json$/.exec(file.facadeModuleId ?? "")?.[1];
  return Object.fromEntries(built.map((file) => [nameOf(file), file.fileName]).filter(([name]) => name));
}

/** Puts `fetchAhead.js` into the page, and beside it which files it asks for. */
export function startFiles(): Plugin {
  const { SERVER_PATH } = readBuildSettings(process.env);
  let base = "";
  return {
    name: "start-files",
    apply: "build",
    enforce: "post",
    configResolved(config) {
      base = config.base;
    },
    transformIndexHtml: {
      order: "post",
      handler(html, { bundle }) {
        const built = Object.values(bundle!);
        const known = filesWith(built, clientPart);
        const [shell, next] = [[shellPart], [firstScreen, nextPart]].map((parts) => {
          const names = parts.flatMap((part) => [...filesWith(built, part)]);
          const missing = [...new Set(names)].filter((name) => !known.has(name));
          for (const name of missing) known.add(name);
          return missing;
        });
        const values = { base, storage: SERVER_PATH, texts: textFiles(built), shell, next };
        // Browsers look for the page's encoding at its very beginning.
        return html.replace(
          /<meta charset.*>/,
          (first) =>
            `${first}\n    <script type="application/json" id="files-ahead">${JSON.stringify(values)}</script>\n` +
            `    <script>${allowedScript()}</script>`,
        );
      },
    },
  };
}

/** Operators copy the policy that the README has: a script that it doesn't name would not run for them. */
function allowedScript(): string {
  const script = readFileSync("scripts/fetchAhead.js", "utf8");
  const hash = `'sha256-${createHash("sha256").update(script).digest("base64")}'`;
  if (!readFileSync("README.md", "utf8").includes(hash)) {
    throw new Error(`scripts/fetchAhead.js has changed: name ${hash} in the script-src of README.md`);
  }
  return script;
}
