/*
 * Draws a person's avatar above a table with one row for each entry of UserService.fields, so that
 * list decides which fields appear and in what order.
 */
import { UserService } from "../../../people/users/UserService";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import FieldValueDisplay from "../../../ui/forms/FieldValueDisplay";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import "./user.css";

/** Everything that the org knows of a person. */
export default function UserProfileTab({ view }: AdminTabProps) {
  // The entries are tuples read by position, with the fourth item skipped, so their order matters
  // here. A null or missing value becomes an empty string, while 0 and false are passed on as they
  // are.
  return (
    <div className="user-profile">
      <UserAvatar id={view.id} size={96} profilePopup />
      <table className="record-table">
        <tbody>
          {UserService.fields.map(([label, field, kind, , byDefault, opts]) => (
            <tr key={field}>
              <th scope="row">{label}</th>
              <td>
                <FieldValueDisplay
                  display={kind}
                  value={view[field] ?? ""}
                  field={field}
                  label={label}
                  defaultValue={byDefault}
                  opts={opts}
                />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
