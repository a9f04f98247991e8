import type { ReactNode } from "react";
import { classNames } from "../../ui/components/classNames";
import CellTitle, { type CellTitleProps } from "./CellTitle";

/** The surface that most cells stand on, with their title. */
export default function CellCard({
  children,
  className,
  ...title
}: CellTitleProps & { className?: string; children?: ReactNode }) {
  return (
    <section className={classNames("cell-card", className)} aria-label={title.cell.title}>
      <CellTitle {...title} />
      {children}
    </section>
  );
}
