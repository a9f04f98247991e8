import { FormattedNumber } from "react-intl";

type Props = { amount?: number | string; currency?: string };

/** Money in the notation of whoever reads it. */
export default function Price({ amount, currency = "" }: Props) {
  return <FormattedNumber value={Number(amount)} style="currency" currency={currency.toUpperCase()} />;
}
