import { type HTMLAttributes, useEffect, useRef } from "react";

type TouchMoveDivProps = Omit<HTMLAttributes<HTMLDivElement>, "onTouchMove"> & {
  onTouchMove?: (event: TouchEvent) => void;
};

/** A block whose touch-move handler can keep the page from scrolling; the view library's own can't. */
export default function TouchMoveDiv({ onTouchMove, ...rest }: TouchMoveDivProps) {
  const block = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const element = block.current;
    if (!element || !onTouchMove) return;
    element.addEventListener("touchmove", onTouchMove, { passive: false });
    return () => element.removeEventListener("touchmove", onTouchMove);
  }, [onTouchMove]);
  return <div {...rest} ref={block} />;
}
