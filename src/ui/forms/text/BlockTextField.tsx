import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import { asText } from "./asText";

export default function BlockTextField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, className } = props;
  const [text, setText] = useFollowedState(value, (stored) => asText(stored));
  const rows = Number(config?.rows) || 5;
  return (
    <FieldInput
      multiline
      minRows={rows}
      maxRows={Number(config?.maxRows) || rows}
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      onChange={(event) => {
        setText(event.target.value);
        change(field, event.target.value);
      }}
    />
  );
}
