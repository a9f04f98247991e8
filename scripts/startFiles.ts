/** Which files the build makes of the code that a start needs, and how the page asks for all of them at once. */
import { createHash } from "node:crypto";
import type { Plugin, Rolldown } from "vite";
import { readBuildSettings } from "../build-settings.ts";

type BuiltFile = Rolldown.OutputAsset | Rolldown.OutputChunk;

const source = (path: string) => new RegExp(`/src/${path}\\.(tsx?|json)$`);

export const clientPart = source("app/(web|phone)");
/** Needed by whoever is signed in before they see anything. */
export const shellPart = source("(shell/root/SessionScreen|core/server/GraphEndpoint)");
/** Needed right after that; to sign out must be possible without network, too. */
const nextPart = source(
  "(chat/unread/UnreadCounter|core/outbox/Outbox|core/server/SessionTicker|shell/screens/LogoutScreen)",
);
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
  { name: "common", test: /\.(tsx?|m?js)$/, minShareCount: 34 },
  // Most people start at a list of posts, people or chats.
  {
    name: "lists",
    test: source("(streams/feed/DispatchFeed|ui/lists/LongList|people/users/UserListRow)"),
  },
].map((group, index, { length }) => ({ ...group, priority: length - index }));

/** The files with these modules, and those that they import. */
export function filesWith(built: readonly BuiltFile[], ...parts: readonly RegExp[]): Set<string> {
  const names = new Set<string>();
  const add = (name: string) => {
    const file = built.find(({ fileName }) => fileName === name);
    if (names.has(name) || file?.type !== "chunk") return;
    names.add(name);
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

/**
 * The client itself would ask for its texts, and for the parts of a stored session, one round trip later. The script is
 * a file of its own, so that a content security policy can forbid those in the page.
 */
export function startFiles(): Plugin {
  const { SERVER_PATH } = readBuildSettings(process.env);
  let base = "";
  let script = { fileName: "", source: "" };
  return {
    name: "start-files",
    apply: "build",
    enforce: "post",
    configResolved(config) {
      base = config.base;
    },
    transformIndexHtml: {
      order: "post",
      handler(_html, { bundle }) {
        const built = Object.values(bundle!);
        const client = filesWith(built, clientPart);
        const shell = [...filesWith(built, shellPart)].filter((name) => !client.has(name));
        const next = [...filesWith(built, nextPart)].filter(
          (name) => !client.has(name) && !shell.includes(name),
        );
        const values = { base, storage: SERVER_PATH, texts: textFiles(built), shell, next };
        const source = `(${fetchAhead})(${JSON.stringify(values)});\n`;
        const hash = createHash("sha256").update(source).digest("base64url").slice(0, 8);
        script = { fileName: `assets/start-${hash}.js`, source };
        return [
          {
            tag: "script",
            attrs: { async: true, fetchpriority: "high", src: base + script.fileName },
            injectTo: "head-prepend",
          },
        ];
      },
    },
    generateBundle() {
      this.emitFile({ type: "asset", ...script });
    },
  };
}

type AheadFiles = {
  base: string;
  storage: string;
  texts: Record<string, string>;
  shell: string[];
  next: string[];
};

/** Runs in the page, so it can use nothing from around it. */
function fetchAhead({ base, storage, texts, shell, next }: AheadFiles): void {
  const fetchFile = (file: string) => {
    const link = document.createElement("link");
    Object.assign(link, { rel: "modulepreload", crossOrigin: "", href: base + file });
    document.head.append(link);
  };
  try {
    const isSignedIn = localStorage.getItem(`${storage}-hasCredentials`);
    // Without the shell nothing can be asked, and a browser asks some servers for six files at once.
    if (isSignedIn) shell.forEach(fetchFile);
    const language = localStorage.getItem(`${storage}-locale`);
    for (const name of new Set([language, `own/${language}`, "en"])) {
      if (name && texts[name]) fetchFile(texts[name]);
    }
    if (isSignedIn) next.forEach(fetchFile);
  } catch {
    // The browser keeps its storage to itself.
  }
}
