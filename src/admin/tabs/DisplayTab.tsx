import FieldValueDisplay from "../../ui/forms/FieldValueDisplay";
import { useFieldLabel } from "../../ui/forms/useFieldLabel";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./tabs.css";

/** The record's fields to read. */
export default function DisplayTab({ format, view }: AdminTabProps) {
  const labelOf = useFieldLabel();
  return (
    <table className="record-table">
      <tbody>
        {format.map((field) => (
          <tr key={field.path}>
            <th scope="row">{labelOf(field)}</th>
            <td>
              <FieldValueDisplay
                display={field.kind}
                value={view[field.path] ?? ""}
                defaultValue={field.default}
                opts={field.config}
              />
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
