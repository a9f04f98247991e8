import DescribedValue from "../../ui/forms/DescribedValue";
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
              <DescribedValue spec={field} record={view} />
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
