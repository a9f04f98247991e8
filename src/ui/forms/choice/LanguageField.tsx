import type { FieldWidgetProps } from "../FieldWidgetProps";
import { LanguageList } from "../LanguageList";
import FieldSelect from "./FieldSelect";

const options = Object.entries(LanguageList.languages()).map(([value, display]) => ({ value, display }));

export default function LanguageField(props: FieldWidgetProps) {
  const { field, label, value, ls, change, disabled, className } = props;
  return (
    <FieldSelect
      id={field}
      label={label}
      value={value || ls?.[4]}
      options={options}
      onChange={(chosen) => change(field, chosen)}
      disabled={disabled}
      className={className}
    />
  );
}
