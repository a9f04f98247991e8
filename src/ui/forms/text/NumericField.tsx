import { FormattedMessage } from "react-intl";
import { settledNumber } from "../../../core/support/numbers/numbers";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import { useTypedNumber } from "./useTypedNumber";

/** Reports what is typed once it is a number that fits. */
export default function NumericField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, className } = props;
  const [text, type] = useTypedNumber(asText(value || 0), (settled) => {
    if (fits(Number(settled))) change(field, Number(settled));
  });
  const fits = (number: number) =>
    config?.isCount ? Number.isInteger(number) && number >= 0 : !Number.isNaN(number);
  const isFitting = fits(Number(settledNumber(text)));
  return (
    <FieldInput
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={!isFitting}
      helperText={!isFitting && (config?.isCount ? notWhole : noNumber)}
      slotProps={{ htmlInput: { inputMode: config?.isCount ? "numeric" : "decimal" } }}
      // Typing replaces a 0 that nobody entered: beside it, 81 would become 810.
      onClick={({ target }) => {
        if (text === "0" && target instanceof HTMLInputElement) target.select();
      }}
      onChange={(event) => type(event.target.value)}
    />
  );
}

const noNumber = <FormattedMessage id="field.not-a-number" defaultMessage="Not a number" />;
const notWhole = <FormattedMessage id="field.not-whole" defaultMessage="A whole number from 0" />;
