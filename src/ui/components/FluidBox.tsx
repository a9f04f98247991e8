import type { CSSProperties, ReactNode } from "react";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { classNames } from "./classNames";

export type FluidBoxProps = {
  /** Pixels of the screen's height that belong to others. */
  margin?: number;
  style?: CSSProperties;
  className?: string;
  children?: ReactNode;
};

/** A column beside others that scrolls by itself. */
export default function FluidBox({ margin = 0, style, className, children }: FluidBoxProps) {
  return (
    <div
      className={classNames("scroll-area", className)}
      style={{ height: LayoutMetrics.calcHeight(margin), ...style }}
    >
      {children}
    </div>
  );
}
