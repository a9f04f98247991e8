import type { ReactNode } from "react";
import { useState } from "react";
import CheckTreeNode from "./CheckTreeNode";
import { toggleChecked } from "./toggleChecked";

export type CheckTreeEntry = {
  id: string;
  /** Id of the entry above. */
  parent?: string;
  children?: CheckTreeEntry[];
  /** The cells of the entry's row. */
  columns: ReactNode[];
};

type CheckTreeProps = {
  tree: CheckTreeEntry[];
  /** "multiSelect" shows check boxes. */
  mode?: string;
  /** The ids checked at the start. */
  checked?: readonly string[];
  onSelectionChanged?: (ids: string[]) => void;
};

export default function CheckTree({ tree, mode, checked = [], onSelectionChanged }: CheckTreeProps) {
  const [ids, setIds] = useState<readonly string[]>(checked);
  const select = (entry: CheckTreeEntry, isChecked: boolean) => {
    const next = toggleChecked(ids, entry, isChecked);
    setIds(next);
    onSelectionChanged?.(next);
  };
  return <Level entries={tree} depth={0} mode={mode} checked={ids} onSelect={select} />;
}

type LevelProps = {
  entries: CheckTreeEntry[];
  depth: number;
  mode?: string;
  checked: readonly string[];
  onSelect: (entry: CheckTreeEntry, isChecked: boolean) => void;
};

function Level({ entries, depth, mode, checked, onSelect }: LevelProps) {
  return (
    <ul className="check-tree">
      {entries.map((entry) => (
        <CheckTreeNode
          key={entry.id}
          node={entry}
          depth={depth}
          mode={mode}
          isChecked={checked.includes(entry.id)}
          onSelect={(isChecked) => onSelect(entry, isChecked)}
        >
          {entry.children && entry.children.length > 0 && (
            <Level
              entries={entry.children}
              depth={depth + 1}
              mode={mode}
              checked={checked}
              onSelect={onSelect}
            />
          )}
        </CheckTreeNode>
      ))}
    </ul>
  );
}
