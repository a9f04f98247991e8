import { useSyncExternalStore } from "react";

function subscribe(listener: () => void): () => void {
  const viewport = window.visualViewport;
  viewport?.addEventListener("resize", listener);
  viewport?.addEventListener("scroll", listener);
  return () => {
    viewport?.removeEventListener("resize", listener);
    viewport?.removeEventListener("scroll", listener);
  };
}

/**
 * Where a full-screen page can be seen. Browsers lay the soft keyboard over the page; the native shell makes the
 * page smaller itself. Nothing while the whole window is visible, and while somebody has zoomed in.
 */
export function useVisibleArea(): { top: number; height: number } | undefined {
  const text = useSyncExternalStore(subscribe, () => {
    const viewport = window.visualViewport;
    if (!viewport || viewport.scale > 1.01 || window.innerHeight - viewport.height < 1) return "";
    return `${Math.round(viewport.offsetTop)} ${Math.round(viewport.height)}`;
  });
  if (!text) return undefined;
  const [top, height] = text.split(" ").map(Number);
  return { top: top!, height: height! };
}
