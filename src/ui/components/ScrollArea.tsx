import type { ReactNode } from "react";

export type ScrollAreaProps = {
  /** The height, as a style length. */
  margin?: string;
  className?: string;
  children?: ReactNode;
};

export default function ScrollArea({ margin, className, children }: ScrollAreaProps) {
  return (
    <div className={className} style={{ height: margin }}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus */}
      <div className="scroll-area" tabIndex={0}>
        {children}
      </div>
    </div>
  );
}
