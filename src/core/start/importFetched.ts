import { followRelease, MissingFile } from "./followRelease";

declare global {
  interface Window {
    /** What `scripts/fetchAhead.js` asks for before the client runs: by each file's name, whether it came. */
    filesAhead?: Map<string, Promise<boolean>>;
  }
}

const nameOf = (path?: string | null) => path?.replace(/^.*\//, "") ?? "";
/** All files of the build lie side by side. */
const addressOf = (name: string) => new URL(name, import.meta.url).href;

/** The files that this page has or is getting, by their names. It starts with those that it names itself. */
const files = new Map<string, Promise<void>>(
  [...document.querySelectorAll("link, script")].map((tag) => [
    nameOf(tag.getAttribute("href") ?? tag.getAttribute("src")),
    Promise.resolve(),
  ]),
);

const taken = new Set(files.keys());

async function fetchScript(name: string): Promise<void> {
  // What a phone's shell carries is always there, and some shells let no page fetch it.
  if (!location.protocol.startsWith("http") || (await window.filesAhead?.get(name))) return;
  const answer = await fetch(addressOf(name));
  if (!answer.ok) throw new Error(`${name} can't be fetched: ${answer.status}`);
  await answer.blob();
}

/** The browser would find out only from each file which one it needs next. */
function takeTogether(names: readonly string[]): void {
  for (const name of names) {
    if (taken.has(name) || name.endsWith(".css")) continue;
    taken.add(name);
    addLink(name, "modulepreload");
  }
}

function addLink(name: string, rel: string): HTMLLinkElement {
  const link = document.createElement("link");
  link.rel = rel;
  link.href = addressOf(name);
  document.head.append(link);
  return link;
}

function addStyles(name: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const link = addLink(name, "stylesheet");
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error(`${name} can't be fetched`));
    };
  });
}

function ensure(name: string): Promise<void> {
  const known = files.get(name);
  if (known) return known;
  const file = name.endsWith(".css") ? addStyles(name) : fetchScript(name);
  files.set(name, file);
  file.catch(() => files.delete(name));
  return file;
}

/**
 * The build puts it around every `import()`, with all files that this one needs. Many browsers remember for good that a
 * file couldn't be imported. So that it never comes to this, all are in the browser's cache before the import begins.
 */
export async function importFetched<Module>(
  load: () => Promise<Module>,
  needed: readonly string[] = [],
): Promise<Module> {
  const names = needed.map(nameOf);
  try {
    await Promise.all(names.map(ensure));
    takeTogether(names);
    return await load();
  } catch (failure) {
    void followRelease();
    throw new MissingFile(String(failure));
  }
}
