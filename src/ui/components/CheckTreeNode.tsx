/*
 * Draws one row of a tree as a list item: controls, a name and further columns, with the level
 * below under it. Whether the row is open is its own state, while the check mark belongs to the
 * owner, who hears of a press through `onSelect` and passes `isChecked` back.
 */
import { ButtonBase } from "@mui/material";
import { type ReactNode, useId, useState } from "react";
import { useIntl } from "react-intl";
import type { CheckTreeEntry } from "./CheckTree";

export type CheckTreeNodeProps = {
  node: CheckTreeEntry;
  depth: number;
  /**
   * Check boxes appear only for "multiSelect"; with other values, or none, the row just opens and
   * closes.
   */
  mode?: string;
  isChecked: boolean;
  onSelect: (isChecked: boolean) => void;
  /** The level below. */
  children?: ReactNode;
};

/** One row of a `CheckTree`, and the level below it while it is open. */
export default function CheckTreeNode(props: CheckTreeNodeProps) {
  const { node, depth, mode, isChecked, onSelect, children } = props;
  // Starts closed. Closing takes the children out of the tree, so rows further down forget which
  // of them were open.
  const [isOpen, setOpen] = useState(false);
  // Ties the controls to the first column: it names the check box and describes the opening
  // button, whose own label is the same in each row.
  const nameId = useId();
  const { formatMessage } = useIntl();
  const hasChecks = mode === "multiSelect";
  // Serves as the indent per level and as the width of the controls: with check boxes, depth 2
  // starts at 110 px.
  const step = hasChecks ? 55 : 25;
  // The first column gives up 30 px per level to make up for the indent, down to 150: depth 3 gets
  // 310 px, depth 9 stays at 150. The others share the rest evenly.
  const [first, ...others] = node.columns;
  return (
    <li>
      <div className="check-tree-row" style={{ paddingInlineStart: depth * step }}>
        <span className="check-tree-controls" style={{ width: step }}>
          {children ? (
            <ButtonBase
              aria-expanded={isOpen}
              aria-label={formatMessage({ id: "tree.open", defaultMessage: "Show what is below" })}
              aria-describedby={nameId}
              onClick={() => setOpen(!isOpen)}
            >
              <i aria-hidden className={`fal ${isOpen ? "fa-minus-circle" : "fa-plus-circle"} text-muted`} />
            </ButtonBase>
          ) : (
            <i aria-hidden className="fal fa-circle text-muted" />
          )}
          {hasChecks && (
            <ButtonBase
              role="checkbox"
              aria-checked={isChecked}
              aria-labelledby={nameId}
              onClick={() => onSelect(!isChecked)}
            >
              <i aria-hidden className={isChecked ? "fas fa-check-square" : "far fa-square"} />
            </ButtonBase>
          )}
        </span>
        <span id={nameId} style={{ flex: `0 1 ${Math.max(400 - 30 * depth, 150)}px`, minWidth: 0 }}>
          {first}
        </span>
        {others.map((column, index) => (
          <span key={index} style={{ flex: 1, minWidth: 0 }}>
            {column}
          </span>
        ))}
        <span style={{ width: 20, flex: "none" }} />
      </div>
      {isOpen && children}
    </li>
  );
}
