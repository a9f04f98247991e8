import type { TextFieldProps } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { meaningOf, typedNumber } from "../../../core/support/numbers/numbers";

type NumberRule = { unit?: string; isCount?: boolean; isWhole?: boolean; isAmount?: boolean };

/** Whether a typed number may be stored; without one there is nothing to mind. */
export function isFitting(settled: string | undefined, rule: NumberRule): boolean {
  const number = Number(settled ?? Number.NaN);
  const isAllowed = rule.isCount || rule.isWhole ? Number.isInteger(number) : !Number.isNaN(number);
  return isAllowed && (number >= 0 || !(rule.isCount || rule.isAmount));
}

/** What every field for numbers says of its text: that it is none, or how it was understood where it can mean two. */
export function numberHelp(text: string, rule: NumberRule): Pick<TextFieldProps, "error" | "helperText"> {
  if (isFitting(typedNumber(text, rule.unit), rule)) return { helperText: meaningOf(text, rule.unit) };
  return { error: true, helperText: rule.isCount ? notCount : rule.isWhole ? notWhole : noNumber };
}

const noNumber = <FormattedMessage id="field.not-a-number" defaultMessage="Not a number" />;
const notCount = <FormattedMessage id="field.not-whole" defaultMessage="A whole number from 0" />;
const notWhole = <FormattedMessage id="field.whole-number" defaultMessage="A whole number" />;
