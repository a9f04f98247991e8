import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import BrokenDocument from "./BrokenDocument";
import type { SchemaProperty } from "./SchemaPaths";
import { useSourceDocument } from "./useSourceDocument";
import "./trees.css";

/** The attributes of a tracker, a line each. */
export default function SchemaTableTab({ opts, draft }: AdminTabProps) {
  const document = useSourceDocument(draft.record, opts.source);
  const schema: SchemaProperty | undefined = opts.tree ?? document;
  if (!schema) return <BrokenDocument />;
  return (
    <table className="schema-table">
      <thead>
        <tr>
          {columns.map(([id, text]) => (
            <th key={id} scope="col">
              <FormattedMessage id={`admin.schema.${id}`} defaultMessage={text} />
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {Object.entries(schema.properties ?? {}).map(([key, property]) => (
          <tr key={key}>
            <td>{property.title}</td>
            <td>{key}</td>
            <td>{property.type}</td>
            <td>{property.$capture?.as ?? <DefaultKind />}</td>
            <td className={displayStyle(property.$display?.as)}>
              {property.$display?.as ?? <DefaultKind />}
            </td>
            <td>{property.$comment}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}

const columns = [
  ["name", "Name"],
  ["attribute", "Attribute"],
  ["type", "Data type"],
  ["capture", "Capture as"],
  ["display", "Display as"],
  ["comments", "Comments"],
] as const;

const DefaultKind = () => (
  <span className="text-muted">
    <FormattedMessage id="admin.schema.default" defaultMessage="(default)" />
  </span>
);

const displayStyle = (display?: string) => display && (display === "hidden" ? "is-hidden" : "is-shown");
