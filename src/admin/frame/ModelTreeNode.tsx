/*
 * Draws one row of a tree: an indented icon that toggles, and a button with the name. It keeps no
 * state; whether it is open, selected or reached by Tab comes in through the props, and presses go
 * out through the callbacks. The icon is hidden from screen readers, which learn from the button's
 * `aria-expanded` whether the entry is open.
 */
import FaIcon from "../../ui/icons/FaIcon";
import type { TreeNode } from "./entityTree";

type Props = {
  node: TreeNode;
  depth: number;
  /** At the deepest level there is nothing to open. */
  isLeaf: boolean;
  isOpen: boolean;
  isSelected: boolean;
  tabIndex: 0 | -1;
  onToggle: () => void;
  onClick: () => void;
};

const longestName = 26;

export default function ModelTreeNode(props: Props) {
  const { node, depth, isLeaf, isOpen, isSelected, tabIndex, onToggle, onClick } = props;
  // A node at the deepest level may still have children, so the toggle and `aria-expanded` check
  // `isLeaf` as well.
  const hasChildren = node.children.length > 0;
  const icon = hasChildren ? (isOpen ? "far fa-minus-circle" : "far fa-plus-circle") : "far fa-circle";
  // Each level moves the row in by 15 pixels: a root starts at 5, an entry at depth 2 at 35.
  return (
    <div className="tree-row" style={{ paddingInlineStart: 5 + depth * 15 }}>
      {/* The keyboard opens an entry with the arrow keys. */}
      <span aria-hidden className="tree-toggle" onClick={hasChildren && !isLeaf ? onToggle : onClick}>
        {!isLeaf && <FaIcon icon={icon} />}
      </span>
      <button
        type="button"
        className="row-button"
        tabIndex={tabIndex}
        aria-current={isSelected || undefined}
        aria-expanded={hasChildren && !isLeaf ? isOpen : undefined}
        title={node.name.length > longestName ? node.name : undefined}
        onClick={onClick}
      >
        <span dir="auto" className="row-text">
          {shortened(node.name) || "---"}
        </span>
      </button>
    </div>
  );
}

/**
 * A name of 26 characters stays whole. One of 27 is cut to its first 23 plus three dots, which
 * makes 26 again; the button's title then holds all of it.
 */
const shortened = (name: string) =>
  name.length > longestName ? `${name.slice(0, longestName - 3)}...` : name;
