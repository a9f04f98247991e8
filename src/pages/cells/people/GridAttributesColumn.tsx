import { useLatest } from "../../../core/support/useLatest";
import { loadUserDocument } from "../../../people/users/loadUserDocument";
import AttributeValues from "./AttributeValues";
import type { GridColumnProps } from "./GridColumn";

export default function GridAttributesColumn({ column, user }: GridColumnProps) {
  const { data } = useLatest(() => loadUserDocument(user.id), [user.id]);
  return data && <AttributeValues attributes={column.attributes} data={data} user={user} />;
}
