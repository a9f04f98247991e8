import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { mergeDeep } from "../../../core/support/documents/mergeDeep";
import { getPath } from "../../../core/support/documents/paths";
import JsonTree, { isContainer } from "../../../ui/code/JsonTree";
import FaIcon from "../../../ui/icons/FaIcon";
import EditNodeDialog from "./EditNodeDialog";
import { SchemaPaths, type SchemaProperty } from "./SchemaPaths";
import "./trees.css";

type Keys = readonly string[];

type SchemaTreeProps = {
  tree: object;
  /** Names the values, and gives those a place that the document lacks. */
  schema?: object;
  /** Stores a changed value; null for one that was cleared. */
  save?: (path: Keys, value: unknown) => void;
};

/** A document as a tree whose values can be edited one by one. */
export default function SchemaTree({ tree, schema, save }: SchemaTreeProps) {
  const [edited, edit] = useState<{ path: Keys; value: unknown }>();
  const data = useMemo(
    () => (schema ? mergeDeep(SchemaPaths.buildFrame(schema), tree) : tree),
    [schema, tree],
  );
  const nodeAt = (path: Keys) =>
    getPath(schema, SchemaPaths.pathToSchema(path)) as SchemaProperty | undefined;
  const labelOf = (path: Keys) => {
    const node = nodeAt(path);
    return node ? node.title || path.at(-1) : `[${path.at(-1)}]`;
  };
  return (
    <>
      <JsonTree
        data={data}
        renderLabel={(path, value) =>
          save ? (
            <button type="button" className="plain-button" onClick={() => edit({ path, value })}>
              {!isContainer(value) && <FaIcon icon="pen" />} {labelOf(path)}
            </button>
          ) : (
            labelOf(path)
          )
        }
        renderValue={valueText}
      />
      {edited && (
        <EditNodeDialog
          {...edited}
          node={nodeAt(edited.path)}
          onChange={(path, value) => {
            save?.(path, value);
            edit(undefined);
          }}
          onClose={() => edit(undefined)}
        />
      )}
    </>
  );
}

function valueText(value: unknown) {
  if (value === undefined) return <FormattedMessage id="json.not-set" defaultMessage="(not set)" />;
  if (value === null) return <FormattedMessage id="json.empty" defaultMessage="(empty)" />;
  return JSON.stringify(value);
}
