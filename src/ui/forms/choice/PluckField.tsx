import { getPath } from "../../../core/support/paths";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FieldSelect from "./FieldSelect";

/** Where the choices stand: a collection, and the member of each entry that is offered. */
export function pluckSource({ ls, opts }: FieldWidgetProps): { path: string; key: string } {
  return { path: "", key: "", ...((ls?.[3] ?? opts) as object) };
}

/** Choices that stand elsewhere in the same document. */
export default function PluckField(props: FieldWidgetProps) {
  const { field, label, value, ls, document, change, disabled } = props;
  const options = pluck(document, pluckSource(props)).map((plucked) => ({
    value: plucked,
    display: String(plucked),
  }));
  return (
    <FieldSelect
      id={field}
      label={label}
      value={value || ls?.[4]}
      options={options}
      onChange={(chosen) => change(field, chosen)}
      disabled={disabled}
      className={props.className}
    />
  );
}

function pluck(document: unknown, { path, key }: ReturnType<typeof pluckSource>): (string | number)[] {
  const collection = getPath(document, path);
  if (typeof collection !== "object" || collection === null) return [];
  return Object.entries(collection)
    .map(([name, member]) => (key === ":key" ? name : getPath(member, key)) as string | number)
    .filter(Boolean)
    .sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
}
