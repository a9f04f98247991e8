import { FormattedMessage } from "react-intl";
import CompleteActionButton, { type CompletionOptions } from "./CompleteActionButton";

/** The last word of a purchase. */
export default function PurchaseComplete({ options }: { options: CompletionOptions }) {
  return (
    <>
      <p role="status">
        <FormattedMessage
          id="markup.complete-purchase"
          defaultMessage="Purchase complete! Thank you for your order."
        />
      </p>
      <CompleteActionButton options={options} label="OK" />
    </>
  );
}
