/*
 * Hands a row's person and document to AttributeValues, and shows nothing until the document is
 * there.
 */
import AttributeValues from "./AttributeValues";
import type { GridColumnProps } from "./GridColumn";

export default function GridAttributesColumn({ column, user, data }: GridColumnProps) {
  return data && <AttributeValues attributes={column.attributes} data={data} user={user} />;
}
