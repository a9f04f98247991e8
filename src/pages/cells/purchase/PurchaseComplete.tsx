/*
 * Thanks the buyer and offers the configured next step; without one, only the text appears. The
 * status role lets screen readers announce it.
 */
import { FormattedMessage } from "react-intl";
import CompleteActionButton, { type CompletionOptions } from "./CompleteActionButton";
import { purchaseComplete } from "./purchaseTexts";

/** The last word of a purchase. */
export default function PurchaseComplete({ options }: { options: CompletionOptions }) {
  return (
    <>
      <p role="status">
        <FormattedMessage {...purchaseComplete} />
      </p>
      <CompleteActionButton options={options} label="OK" />
    </>
  );
}
