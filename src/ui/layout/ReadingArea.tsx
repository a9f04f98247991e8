import { useCallback } from "react";
import ScrollArea, { type ScrollAreaProps } from "./ScrollArea";
import { usePlaceHere } from "./usePlaceHere";

type ReadingAreaProps = ScrollAreaProps & {
  /** Names what is read, where the screen can show something else at the same address. */
  text?: string;
};

/** Holds a screen that scrolls. Whoever comes back to it goes on where they were, also in its long tables. */
export default function ReadingArea({ text = "", ...props }: ReadingAreaProps) {
  const place = usePlaceHere<number[]>(`reading ${text}`);
  const keepPlace = useCallback(
    (area: HTMLDivElement | null) => {
      if (!area) return;
      let sought = place.found;
      const frames = () => [area, ...area.querySelectorAll(".table-frame")];
      // The screen arrives in parts, and each of them moves what stands below.
      const growth = new ResizeObserver(() => {
        if (!sought) return;
        for (const [index, frame] of frames().entries()) frame.scrollTop = sought[index] ?? 0;
        // The frame of a long table is there before its rows.
        for (const table of area.querySelectorAll(".table-frame table")) growth.observe(table);
      });
      for (const part of area.children) growth.observe(part);
      const leaving = new AbortController();
      const begin = () => {
        sought = undefined;
      };
      const listening = { capture: true, passive: true, signal: leaving.signal };
      for (const act of ["pointerdown", "wheel", "keydown"]) document.addEventListener(act, begin, listening);
      const keep = () => place.keep(frames().map(({ scrollTop }) => scrollTop));
      area.addEventListener("scroll", () => !sought && keep(), listening);
      return () => {
        growth.disconnect();
        leaving.abort();
      };
    },
    [place],
  );
  return <ScrollArea {...props} ref={keepPlace} />;
}
