/*
 * Draws a text field whose text and handlers come from `useDefaultedText`, and marks a condition
 * that can't be understood without keeping it from being entered.
 */
import { FormattedMessage } from "react-intl";
import { isMeaningful } from "../../expressions/conditions/isMeaningful";
import FieldInput from "./FieldInput";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { useDefaultedText } from "./text/useDefaultedText";

export default function FormTextField(props: FieldWidgetProps) {
  const text = useDefaultedText(props);
  const { label, config, disabled, className } = props;
  // An empty text counts as no condition and gets no mark. For any other, the fault takes the
  // place of the help text, since FieldInput spreads it last.
  const isMistyped = config?.isCondition && text.value && !isMeaningful(String(text.value));
  return (
    <FieldInput
      {...{ label, disabled, className }}
      helperText={config?.help}
      fault={isMistyped && <FormattedMessage {...mistypedCondition} />}
      slotProps={{ htmlInput: config?.isCondition ? asTyped : undefined }}
      {...text}
    />
  );
}

/** Where spelling is checked, Safari makes straight quotes curly, and no condition or query knows those. */
export const asTyped = { spellCheck: false, autoCapitalize: "off", autoCorrect: "off" } as const;

export const mistypedCondition = {
  id: "field.mistyped-condition",
  defaultMessage: "This can't be understood. For example: user group includes [coaches]",
};
