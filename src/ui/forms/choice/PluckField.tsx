import { getPath } from "../../../core/support/paths";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import FieldSelect from "./FieldSelect";
import { withStored } from "./withStored";

/**
 * Where the choices stand: a collection, and the member of each entry that is offered. The collection "." is the
 * whole document; ":key" stands for the edited entry's own place in it.
 */
export function pluckSource({ opts, place = "" }: FieldWidgetProps): { path: string; key: string } {
  const { path = "", key = "" } = (opts ?? {}) as { path?: string; key?: string };
  return { path: path.replace(/^:key/, () => place), key };
}

/** Choices that stand elsewhere in the same document. */
export default function PluckField(props: FieldWidgetProps) {
  const { value, defaultValue, document, config } = props;
  const options: ChoiceOption[] = pluck(document, pluckSource(props)).map((plucked) => ({
    value: plucked,
    display: String(plucked),
  }));
  return (
    <FieldSelect
      {...props}
      value={value || defaultValue}
      options={withStored(options, value)}
      offersNone={config?.allowClear}
    />
  );
}

function pluck(document: unknown, { path, key }: ReturnType<typeof pluckSource>): (string | number)[] {
  const collection = path === "." ? document : getPath(document, path);
  if (typeof collection !== "object" || collection === null) return [];
  return Object.entries(collection)
    .map(([name, member]) => (key === ":key" ? name : getPath(member, key)) as string | number)
    .filter(Boolean)
    .sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
}
