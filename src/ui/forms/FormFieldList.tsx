import ConditionalField from "./ConditionalField";
import { hidesOnly } from "./FieldConditional";
import type { FieldSpec } from "./FieldSpec";

export type FormFieldListProps = {
  form: readonly FieldSpec[];
  /** The entry that the fields edit. Its owner applies each change and hands the new entry back. */
  data: unknown;
  onChange: (path: string, value: unknown, required?: readonly string[]) => void;
  /** The whole document, where the entry is a part of one: some fields take their choices from it. */
  document?: unknown;
  /** Where in the document the entry stands, such as "days[2]". */
  place?: string;
  /** For forms that send all they show. Otherwise a default is only shown, until somebody changes the field. */
  storesDefaults?: boolean;
  /** Paths that must hold a value; handed back with every change. */
  required?: readonly string[];
  disabled?: boolean;
  /** For records, which looking at them doesn't change: nobody has edited this one yet. */
  isUntouched?: boolean;
  className?: string;
  /** Id of the record that is edited. */
  parentId?: string;
};

/** The fields of a form over one entry. */
export default function FormFieldList(props: FormFieldListProps) {
  const { form, data, onChange, document, place, storesDefaults, required } = props;
  const { disabled, isUntouched, className, parentId = "" } = props;
  const keys = lineKeys(form);
  return form.map((spec, index) => (
    <ConditionalField
      {...spec}
      key={`${parentId} ${keys[index]}`}
      conditional={document === undefined ? spec.conditional : hidesOnly(spec.conditional)}
      default={storesDefaults ? undefined : spec.default}
      defaultValue={storesDefaults ? spec.default : undefined}
      value={data}
      document={document}
      place={place}
      onChange={(path, value) => onChange(path, value, required)}
      disabled={disabled}
      isUntouched={isUntouched}
      className={className}
      parentId={parentId}
    />
  ));
}

/** A form may describe one path several times, each for another state of the entry. */
function lineKeys(form: readonly FieldSpec[]): string[] {
  const seen = new Map<string, number>();
  return form.map(({ path }) => {
    const count = seen.get(path) ?? 0;
    seen.set(path, count + 1);
    return count ? `${path}#${count}` : path;
  });
}
