/*
 * Draws a section labelled with the cell's title, hands the title's props on to `CellTitle` and
 * puts the content below. Without a title the section stays, but `CellTitle` draws nothing.
 */
import type { ReactNode } from "react";
import { classNames } from "../../ui/layout/classNames";
import CellTitle, { type CellTitleProps } from "./CellTitle";

type CellCardProps = CellTitleProps & { className?: string; children?: ReactNode };

/** The surface that most cells stand on, with their title. */
export default function CellCard({ children, className, ...title }: CellCardProps) {
  return (
    <section className={classNames("cell-card", className)} aria-label={title.cell.title}>
      <CellTitle {...title} />
      {children}
    </section>
  );
}
