import { getPath } from "../../../core/support/paths";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import FieldSelect from "./FieldSelect";
import { useWrittenDefault } from "./useWrittenDefault";

type Source = { path?: string; key?: string };

/** Choices that stand elsewhere in the same document. */
export default function PluckField(props: FieldWidgetProps) {
  const { field, label, value, ls, opts, document, change, disabled } = props;
  useWrittenDefault(props, ls?.[4]);
  const options = pluck(document, (ls?.[3] ?? opts ?? {}) as Source).map((plucked) => ({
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
      className={SelectOptions.mergedClassName(props)}
    />
  );
}

function pluck(document: unknown, { path = "", key = "" }: Source): (string | number)[] {
  const collection = getPath(document, path);
  if (typeof collection !== "object" || collection === null) return [];
  return Object.entries(collection)
    .map(([name, member]) => (key === ":key" ? name : getPath(member, key)) as string | number)
    .filter(Boolean)
    .sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
}
