import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import FieldSelect from "./FieldSelect";

/** Choices written as a record, of which each member's name is stored and its value shown, or as a list. */
export default function KeyedSelectField(props: FieldWidgetProps) {
  const { value, defaultValue, opts } = props;
  const keyed = () =>
    Object.entries((opts ?? {}) as Record<string, unknown>).map(([name, text]) => ({
      value: name,
      display: asText(text),
    }));
  const list = props.enum ?? (opts as { enum?: unknown } | undefined)?.enum;
  const options = Array.isArray(list) ? SelectOptions.getOptionsList(props) : keyed();
  return <FieldSelect {...props} value={value || defaultValue} options={options} />;
}
