import { Checkbox, IconButton } from "@mui/material";
import { type ReactNode, useId, useState } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../icons/FaIcon";
import type { CheckTreeEntry } from "./CheckTree";

type CheckTreeNodeProps = {
  node: CheckTreeEntry;
  depth: number;
  mode?: string;
  isChecked: boolean;
  onSelect: (isChecked: boolean) => void;
  /** The level below. */
  children?: ReactNode;
};

/** One row of a `CheckTree`, and the level below it while it is open. */
export default function CheckTreeNode(props: CheckTreeNodeProps) {
  const { node, depth, mode, isChecked, onSelect, children } = props;
  const [isOpen, setOpen] = useState(false);
  const id = useId();
  const { formatMessage } = useIntl();
  const hasChecks = mode === "multiSelect";
  const [first, ...others] = node.columns;
  // Without a box to name, a label would take the name of a button that stands in it.
  const Name = hasChecks ? "label" : "span";
  return (
    <li>
      <div className="check-tree-row" style={{ paddingInlineStart: depth * 25 }}>
        <span className="check-tree-opener">
          {children && (
            <IconButton
              aria-expanded={isOpen}
              aria-label={formatMessage({ id: "tree.open", defaultMessage: "Show what is below" })}
              aria-describedby={`${id}-name`}
              onClick={() => setOpen(!isOpen)}
            >
              <FaIcon icon={isOpen ? "far fa-chevron-down" : "far fa-chevron-right"} />
            </IconButton>
          )}
        </span>
        {hasChecks && (
          <Checkbox
            id={id}
            checked={isChecked}
            slotProps={{ input: { "aria-labelledby": `${id}-name` } }}
            onChange={(_, checked) => onSelect(checked)}
          />
        )}
        <Name
          id={`${id}-name`}
          htmlFor={hasChecks ? id : undefined}
          className="check-tree-name"
          style={{ flexBasis: Math.max(400 - 30 * depth, 150) }}
        >
          {first}
        </Name>
        {others.map((column, index) => (
          <span key={index} style={{ flex: 1, minWidth: "min-content" }}>
            {column}
          </span>
        ))}
      </div>
      {isOpen && children}
    </li>
  );
}
