import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import FieldSelect from "./FieldSelect";

/** Choices written as a record, of which each member's name is stored and its value shown, or as a list. */
export default function KeyedSelectField(props: FieldWidgetProps) {
  const { value, ls, opts } = props;
  const keyed = () =>
    Object.entries((ls?.[3] ?? opts ?? {}) as Record<string, unknown>).map(([name, text]) => ({
      value: name,
      display: asText(text),
    }));
  const options = props.enum ? SelectOptions.getOptionsList(props) : keyed();
  return <FieldSelect {...props} value={value || ls?.[4]} options={options} />;
}
