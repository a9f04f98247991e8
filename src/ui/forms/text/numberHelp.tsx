import type { TextFieldProps } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { meaningOf, typedNumber } from "../../../core/support/numbers/numbers";

type NumberRule = { unit?: string; isCount?: boolean; isAmount?: boolean };

/** Whether a typed number may be stored; without one there is nothing to mind. */
export function isFitting(settled: string | undefined, { isCount, isAmount }: NumberRule): boolean {
  const number = Number(settled ?? Number.NaN);
  return isCount ? Number.isInteger(number) && number >= 0 : isAmount ? number >= 0 : !Number.isNaN(number);
}

/** What every field for numbers says of its text: that it is none, or how it was understood where it can mean two. */
export function numberHelp(text: string, rule: NumberRule): Pick<TextFieldProps, "error" | "helperText"> {
  if (isFitting(typedNumber(text, rule.unit), rule)) return { helperText: meaningOf(text, rule.unit) };
  return { error: true, helperText: rule.isCount ? notWhole : noNumber };
}

const noNumber = <FormattedMessage id="field.not-a-number" defaultMessage="Not a number" />;
const notWhole = <FormattedMessage id="field.not-whole" defaultMessage="A whole number from 0" />;
