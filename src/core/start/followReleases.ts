import { Log } from "../support/Log";

const scriptOf = (page: ParentNode) =>
  page.querySelector('script[type="module"][src]')?.getAttribute("src") ?? undefined;

/** Whether the server has another build by now than the one that this page runs. */
async function isOutdated(): Promise<boolean> {
  const response = await fetch(window.location.pathname, { cache: "no-store" });
  const current = scriptOf(new DOMParser().parseFromString(await response.text(), "text/html"));
  return response.ok && current !== undefined && current !== scriptOf(document);
}

/** Whoever is writing keeps their text: for them the next try starts the client anew. */
const isWriting = () => document.activeElement?.matches("input, textarea, [contenteditable]") === true;

/** After a release the files of parts that this page has not loaded yet are gone: it starts anew with the new ones. */
export function followReleases(): void {
  window.addEventListener("vite:preloadError", async () => {
    if (isWriting() || !(await isOutdated().catch(() => false))) return;
    Log.info("There is a new release");
    window.location.reload();
  });
}
