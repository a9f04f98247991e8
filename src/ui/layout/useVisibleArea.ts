import { useEffect, useState } from "react";

function subscribe(listener: () => void): () => void {
  const viewport = window.visualViewport;
  viewport?.addEventListener("resize", listener);
  viewport?.addEventListener("scroll", listener);
  return () => {
    viewport?.removeEventListener("resize", listener);
    viewport?.removeEventListener("scroll", listener);
  };
}

/** Browsers lay out the whole page to answer this. */
function visibleArea(): string {
  const viewport = window.visualViewport;
  if (!viewport || viewport.scale > 1.01 || window.innerHeight - viewport.height < 1) return "";
  return `${Math.round(viewport.offsetTop)} ${Math.round(viewport.height)}`;
}

/**
 * Where a full-screen page can be seen. Browsers lay the soft keyboard over the page; the native shell makes the
 * page smaller itself. Nothing while the whole window is visible, and while somebody has zoomed in.
 */
export function useVisibleArea(): { top: number; height: number } | undefined {
  const [text, setText] = useState(visibleArea);
  useEffect(() => subscribe(() => setText(visibleArea())), []);
  if (!text) return undefined;
  const [top, height] = text.split(" ").map(Number);
  return { top: top!, height: height! };
}
