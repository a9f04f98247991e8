import type { PageFrame } from "../cells/CellProps";
import type { LayoutRow } from "../LayoutDocument";
import MarkupCell from "./MarkupCell";
import "./page.css";

type MarkupRowsProps = PageFrame & {
  rows?: readonly LayoutRow[];
  /** The number of the wizard's page: each page has cells of its own. */
  page?: number;
};

/** The rows of a page, top to bottom, in twelve columns. */
export default function MarkupRows({ rows, page = 0, ...frame }: MarkupRowsProps) {
  return rows?.map(({ cols }, row) => (
    <div key={`${page}::${row}`} className="layout-row">
      {cols?.map((cell, index) => (
        <MarkupCell key={index} cell={cell} {...frame} />
      ))}
    </div>
  ));
}
