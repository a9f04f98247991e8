import { Log } from "../support/Log";
import { UnfinishedStore } from "../unfinished/UnfinishedStore";

const scriptOf = (page: ParentNode) =>
  page.querySelector('script[type="module"][src]')?.getAttribute("src") ?? undefined;

/** Whether the server has another build by now than the one that this page runs. */
async function isOutdated(): Promise<boolean> {
  const response = await fetch(window.location.pathname, { cache: "no-store" });
  const current = scriptOf(new DOMParser().parseFromString(await response.text(), "text/html"));
  return response.ok && current !== undefined && current !== scriptOf(document);
}

/** Milliseconds after which somebody who has begun something has most likely turned to something else. */
const longestPause = 60_000;

function isWriting(): boolean {
  if (document.activeElement?.matches("input, textarea, [contenteditable]")) return true;
  return UnfinishedStore.Instance.list().some(({ writtenAt }) => Date.now() - writtenAt < longestPause);
}

/** Code of the client couldn't be loaded. */
export class MissingFile extends Error {}

const running = new Set<object>();

/** Keeps the page from starting anew by itself while something like a meeting runs. Answers with the way to end that. */
export function keepPage(): () => void {
  const reason = {};
  running.add(reason);
  return () => running.delete(reason);
}

/**
 * After a release the files of parts that this page has not loaded yet are gone: it starts anew with the new ones. By
 * itself it does so only while nobody writes; whoever presses a button for the part (`isWished`) gets it at once, and
 * finds what they wrote there again.
 */
export async function followRelease({ isWished = false } = {}): Promise<void> {
  const isNew = await isOutdated().catch(() => false);
  if (!isNew || running.size > 0 || (isWriting() && !isWished)) return;
  Log.info("There is a new release");
  window.location.reload();
}
