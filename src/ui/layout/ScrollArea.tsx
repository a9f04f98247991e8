import type { ReactNode, Ref } from "react";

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
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus */}
      <div ref={ref} className="scroll-area" tabIndex={0}>
        {children}
      </div>
    </div>
  );
}
