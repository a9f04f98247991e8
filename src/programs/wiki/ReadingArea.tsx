import { useCallback } from "react";
import { useLocation } from "react-router";
import ScrollArea, { type ScrollAreaProps } from "../../ui/layout/ScrollArea";

/** How far somebody has read, by the entry of the browser's history. */
const places = new Map<string, number>();

/** Scrolls, and stands where it was left when somebody comes back to it. */
export default function ReadingArea(props: ScrollAreaProps) {
  const { key } = useLocation();
  const keepPlace = useCallback(
    (area: HTMLDivElement | null) => {
      if (!area) return;
      let sought = places.get(key) ?? 0;
      const follow = () => {
        const isAtEnd = area.scrollTop + area.clientHeight >= area.scrollHeight - 1;
        // The text arrives in parts, and the place is there only with the last of them.
        if (isAtEnd && area.scrollTop < sought) return;
        sought = 0;
        places.set(key, area.scrollTop);
      };
      const growth = new ResizeObserver(() => {
        if (sought) area.scrollTop = sought;
      });
      for (const part of area.children) growth.observe(part);
      area.addEventListener("scroll", follow);
      return () => {
        growth.disconnect();
        area.removeEventListener("scroll", follow);
      };
    },
    [key],
  );
  return <ScrollArea {...props} ref={keepPlace} />;
}
