import { useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { nextId } from "../../../core/support/records/ids";
import { isContainer } from "../../../ui/code/JsonTree";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { TreeNode } from "../../frame/entityTree";
import ModelTreeView from "../../frame/ModelTreeView";
import "./trees.css";

/** The keys of a JSON object as a tree. */
export default function KeyTreeTab({ opts: { tree2 } }: AdminTabProps) {
  const { formatMessage } = useIntl();
  const nodes = useMemo(() => jsonToTree(tree2), [tree2]);
  const [selected, select] = useState<string>();
  return (
    <div className="key-tree">
      <ModelTreeView
        nodes={nodes}
        label={formatMessage({ id: "admin.tab.details", defaultMessage: "Details" })}
        maxDepth={Number.POSITIVE_INFINITY}
        selected={selected}
        onClick={select}
      />
    </div>
  );
}

function jsonToTree(value: unknown): TreeNode[] {
  if (!isContainer(value)) return [];
  return Object.entries(value).map(([name, member]) => ({
    id: String(nextId()),
    name,
    children: jsonToTree(member),
  }));
}
