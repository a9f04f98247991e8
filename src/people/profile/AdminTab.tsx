import FieldValueDisplay from "../../ui/forms/FieldValueDisplay";
import ScrollArea from "../../ui/layout/ScrollArea";
import type { UserRecord } from "../users/UserRecord";
import { UserService } from "../users/UserService";
import ActiveProgressList from "./ActiveProgressList";
import AdminUserLoader from "./AdminUserLoader";
import type { TabContentProps } from "./TabContentProps";

/** A member's record, as the org's admins keep it. */
export default function AdminTab({ margin, id }: TabContentProps) {
  return (
    <ScrollArea margin={margin}>
      <AdminUserLoader userId={id}>
        {(user) => (
          <table className="table table-sm profile-table">
            <tbody>
              {UserService.abreviated.map(([label, field, kind, , byDefault, opts]) =>
                field === "$program" ? (
                  <tr key={field}>
                    <td colSpan={2}>
                      <ActiveProgressList userId={id} />
                    </td>
                  </tr>
                ) : (
                  <tr key={field}>
                    <th scope="row" className="profile-table-label">
                      {label}
                    </th>
                    <td>
                      <FieldValueDisplay
                        display={kind}
                        value={fieldsAsText(user, field)}
                        field={field}
                        label={label}
                        defaultValue={byDefault}
                        opts={opts}
                      />
                    </td>
                  </tr>
                ),
              )}
            </tbody>
          </table>
        )}
      </AdminUserLoader>
    </ScrollArea>
  );
}

/** "last,first" gives "Smith, Ann", and "Smith" alone for somebody without a first name. */
export function fieldsAsText(user: UserRecord, fields: string): string {
  return fields
    .split(",")
    .flatMap((field) => user[field as keyof UserRecord] as unknown)
    .filter(Boolean)
    .join(", ");
}
