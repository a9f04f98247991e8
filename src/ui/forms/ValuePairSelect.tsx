import FieldSelect from "./choice/FieldSelect";

type ValuePairSelectProps = {
  field: string;
  label: string;
  value?: unknown;
  opts: { values: readonly (readonly [value: unknown, title: string])[] };
  change: (field: string, value: unknown) => void;
  className?: string;
};

/** A choice among given values, each shown by its title. */
export default function ValuePairSelect(props: ValuePairSelectProps) {
  const { field, label, value, opts, change, className } = props;
  return (
    <FieldSelect
      id={field}
      label={label}
      value={value}
      options={opts.values.map(([choice, title]) => ({ value: choice, display: title }))}
      onChange={(chosen) => change(field, chosen)}
      className={className}
    />
  );
}
