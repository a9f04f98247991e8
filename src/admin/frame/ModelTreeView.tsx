/*
 * Flattens a nested tree into the rows that RowList draws, and keeps the set of open entries. Each
 * render descends only into open nodes, so opening or closing one merely changes that set and the
 * rows follow. The arrow keys and the icon both go through `toggle`, which reports the new set to
 * the caller. A selection in a new place opens its ancestors too, but without a report.
 */
import { type Ref, useMemo, useState } from "react";
import { pathTo, type TreeNode } from "./entityTree";
import ModelTreeNode from "./ModelTreeNode";
import RowList, { type RowListHandle } from "./RowList";

type Props = {
  nodes: readonly TreeNode[];
  label: string;
  /** The deepest level in sight; roots are at 0. */
  maxDepth?: number;
  selected?: string;
  onClick?: (id: string, path: string[], node: TreeNode) => void;
  /** The entries that are open at the start. */
  open?: readonly string[];
  onOpen?: (open: readonly string[]) => void;
  ref?: Ref<RowListHandle>;
};

/**
 * `path` runs from the root to the node itself, so a root has a path of length 1 and a depth of 0.
 */
type TreeRow = { id: string; node: TreeNode; path: string[] };

/** A tree of which each entry opens by itself. The arrow keys walk, open and close. */
export default function ModelTreeView(props: Props) {
  const { nodes, label, maxDepth = 1, selected, onClick, onOpen, ref } = props;
  // The prop counts only at mounting; later changes to it don't reach this state.
  const [open, setOpen] = useState<ReadonlySet<string>>(() => new Set(props.open));
  // Without `isOpen` the entry flips. The arrow keys name the direction, so ArrowRight on an open
  // entry leaves it open. The set is copied because React skips an update with the same object.
  const toggle = (id: string, isOpen = !open.has(id)) => {
    const next = new Set(open);
    if (isOpen) next.add(id);
    else next.delete(id);
    setOpen(next);
    onOpen?.([...next]);
  };

  // An entry that is new, was moved, or that a search found may lie below closed ones.
  const way = useMemo(() => (selected ? pathTo(selected, nodes) : []), [selected, nodes]);
  // The ids from the root down, such as "a/b/c". A moved record gets another string although
  // `selected` is the same, so its new ancestors open as well.
  const place = way.map(({ id }) => id).join("/");
  const [inSight, setInSight] = useState("");
  // Runs once for each new place. Without the comparison the render would repeat without end, and
  // an ancestor closed by hand would open again at once. The selected entry itself is left out and
  // stays as it was.
  if (place && place !== inSight) {
    setInSight(place);
    setOpen(new Set([...open, ...way.slice(0, -1).map(({ id }) => id)]));
  }

  return (
    <RowList
      ref={ref}
      rows={rowsInSight(nodes, open, maxDepth)}
      selected={selected}
      label={label}
      onKey={(key, { id, node }) => {
        if (key !== "ArrowRight" && key !== "ArrowLeft") return false;
        // Without children there is nothing to toggle, but the key still counts as taken, so
        // RowList prevents its default effect.
        if (node.children.length) toggle(id, key === "ArrowRight");
        return true;
      }}
      renderRow={({ id, node, path }, tabIndex) => (
        <ModelTreeNode
          node={node}
          depth={path.length - 1}
          isLeaf={path.length > maxDepth}
          isOpen={open.has(id)}
          isSelected={id === selected}
          tabIndex={tabIndex}
          onToggle={() => toggle(id)}
          onClick={() => (node.hasObject === false ? toggle(id) : onClick?.(id, path, node))}
        />
      )}
    />
  );
}

function rowsInSight(
  nodes: readonly TreeNode[],
  open: ReadonlySet<string>,
  maxDepth: number,
  above: string[] = [],
): TreeRow[] {
  return nodes.flatMap((node) => {
    const path = [...above, node.id];
    // `above.length` is the node's depth. With a `maxDepth` of 1, an open root shows its children,
    // but those never show theirs, even if their ids are in the set.
    const isOpen = open.has(node.id) && above.length < maxDepth;
    return [{ id: node.id, node, path }, ...(isOpen ? rowsInSight(node.children, open, maxDepth, path) : [])];
  });
}
