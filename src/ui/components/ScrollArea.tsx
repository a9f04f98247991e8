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
      <div className="scroll-area">{children}</div>
    </div>
  );
}
