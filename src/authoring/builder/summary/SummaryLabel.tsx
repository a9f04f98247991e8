import { FormattedMessage } from "react-intl";

/** Titles of summaries are ids of messages, or plain words. */
export default function SummaryLabel({ of }: { of: string }) {
  return <FormattedMessage id={of} defaultMessage={of} />;
}
