import { FormattedMessage } from "react-intl";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";

/** Somebody was asked for money, and it isn't credited yet. */
export default function PurchaseUnderWay({ isPaid = false }: { isPaid?: boolean }) {
  return (
    <>
      <LoadingSpinner sending />
      <p role="status">
        {isPaid ? (
          <FormattedMessage
            id="markup.paid-purchase"
            defaultMessage="Your payment has arrived and is being credited to your account."
          />
        ) : (
          <FormattedMessage id="markup.making-purchase" defaultMessage="Making purchase..." />
        )}
      </p>
    </>
  );
}
