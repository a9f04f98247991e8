import ConditionalField from "./ConditionalField";
import type { FieldSpec } from "./FieldSpec";

export type FormFieldListProps = {
  form: readonly FieldSpec[];
  /** The document that the fields edit. Its owner applies each change and hands the new document back. */
  data: unknown;
  onChange: (path: string, value: unknown, required?: readonly string[]) => void;
  /** Paths that must hold a value; handed back with every change. */
  required?: readonly string[];
  disabled?: boolean;
  className?: string;
  parentId?: string;
};

/** The fields of a form over one document. */
export default function FormFieldList(props: FormFieldListProps) {
  const { form, data, onChange, required, disabled, className, parentId } = props;
  const keys = lineKeys(form);
  return form.map((spec, index) => (
    <ConditionalField
      key={keys[index]}
      path={spec.path}
      kind={spec.kind}
      title={spec.title}
      resource={spec.resource}
      config={spec.config}
      opts={spec.opts}
      conditional={spec.conditional}
      defaultValue={spec.default}
      value={data}
      onChange={(path, value) => onChange(path, value, required)}
      disabled={disabled}
      className={className}
      parentId={parentId}
    />
  ));
}

/** A form may describe one path several times, each for another state of the document. */
function lineKeys(form: readonly FieldSpec[]): string[] {
  const seen = new Map<string, number>();
  return form.map(({ path }) => {
    const count = seen.get(path) ?? 0;
    seen.set(path, count + 1);
    return count ? `${path}#${count}` : path;
  });
}
