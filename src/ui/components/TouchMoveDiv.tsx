import { type HTMLAttributes, useEffect, useRef } from "react";

type TouchMoveDivProps = Omit<HTMLAttributes<HTMLDivElement>, "onTouchMove"> & {
  onTouchMove?: (event: TouchEvent) => void;
  // Carousels hand all their properties down; these two are no attributes.
  component?: unknown;
  onUpdateCursor?: unknown;
};

/** A block whose touch-move handler can keep the page from scrolling; the view library's own can't. */
export default function TouchMoveDiv(props: TouchMoveDivProps) {
  const { onTouchMove, component: _component, onUpdateCursor: _onUpdateCursor, ...rest } = props;
  const block = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const element = block.current;
    if (!element || !onTouchMove) return;
    element.addEventListener("touchmove", onTouchMove, { passive: false });
    return () => element.removeEventListener("touchmove", onTouchMove);
  }, [onTouchMove]);
  return <div {...rest} ref={block} />;
}
