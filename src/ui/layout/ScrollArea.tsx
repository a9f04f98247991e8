import type { ReactNode, Ref } from "react";
import { scrolledByKeys } from "../keyboard/scrolledByKeys";

export type ScrollAreaProps = {
  /** The height, as a style length. */
  margin?: string;
  className?: string;
  /** Of the element that scrolls. */
  ref?: Ref<HTMLDivElement>;
  children?: ReactNode;
};

export default function ScrollArea({ margin, className, ref, children }: ScrollAreaProps) {
  return (
    <div className={className} style={{ height: margin }}>
      <div ref={ref} className="scroll-area" {...scrolledByKeys}>
        {children}
      </div>
    </div>
  );
}
