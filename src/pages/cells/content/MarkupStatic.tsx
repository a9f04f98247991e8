import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";
import "./content.css";
import type { TextSettings } from "./MarkupText";

/** Text as it was typed, without any formatting. */
export default function MarkupStatic({ cell }: CellProps<TextSettings>) {
  return (
    <>
      <CellTitle cell={cell} />
      {cell.body && (
        <p className="static-cell" dir="auto">
          {cell.body}
        </p>
      )}
    </>
  );
}
