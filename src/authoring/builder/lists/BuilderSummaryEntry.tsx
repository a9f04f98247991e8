import { FormattedMessage } from "react-intl";
import EntryButton from "./EntryButton";

type Props = { selected?: string; onSelect: () => void };

/** Leads back to the summary of the whole document. */
export default function BuilderSummaryEntry({ selected, onSelect }: Props) {
  return (
    <EntryButton path="" isSelected={!selected} isTabStop onClick={() => onSelect()}>
      <FormattedMessage id="admin.builder.summary" defaultMessage="Summary" />
    </EntryButton>
  );
}
