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
  const options = props.opts.values.map(([value, display]) => ({ value, display }));
  return <FieldSelect {...props} options={options} />;
}
