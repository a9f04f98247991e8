import type { CSSProperties, ReactNode } from "react";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { classNames } from "./classNames";

type Span = number | string;

type FluidLayoutProps = {
  /** A style length; the screen's height less `margin` px when not given. */
  height?: string;
  margin?: number;
  style?: CSSProperties;
  className?: string;
  /** Style class of the row. */
  justify?: string;
  xs?: Span;
  sm?: Span;
  md?: Span;
  lg?: Span;
  xl?: Span;
  children?: ReactNode;
};

/** A page of fixed height whose one column scrolls. */
export default function FluidLayout(props: FluidLayoutProps) {
  const { height, margin = 0, style, className, justify, children, xs, sm, md, lg, xl } = props;
  const spans = Object.entries({ sm, md, lg, xl }).map(([size, span]) =>
    span ? `col-${size}-${span}` : null,
  );
  return (
    <div className={className} style={{ height: height ?? LayoutMetrics.calcHeight(margin), ...style }}>
      <div className="scroll-area">
        <div className="container-fluid p-0">
          <div className={classNames("row m-0", justify)}>
            <div className={classNames("p-0", xs ? `col-${xs}` : "col", ...spans)}>{children}</div>
          </div>
        </div>
      </div>
    </div>
  );
}
