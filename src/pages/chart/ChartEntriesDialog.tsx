/*
 * Shows the given dispatches as cards in a dialog, or a note that none were found. The dialog is
 * open as long as it is rendered, so the caller's `close` has to take it away.
 */
import { FormattedMessage } from "react-intl";
import { compareText } from "../../core/support/texts/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchCard from "../../streams/cards/DispatchCard";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import LongList from "../../ui/lists/LongList";
import Empty from "../../ui/loading/Empty";

/** The dispatches behind a number: the latest day first, and each day by its times. */
export default function ChartEntriesDialog({ ls, close }: { ls: readonly Dispatch[]; close: () => void }) {
  // Sorts a copy, as the list belongs to the caller. The swapped arguments put 5 March before 4
  // March, while within a day 08:00 comes before 12:00.
  const entries = ls.toSorted(
    (one, other) => compareText(other.when, one.when) || compareText(startOf(one), startOf(other)),
  );
  return (
    <ResponsiveDialog open close={close} title={<FormattedMessage id="entries" defaultMessage="Entries" />}>
      {entries.length > 0 ? (
        <div className="chart-entries">
          <LongList items={entries} renderItem={(dispatch) => <DispatchCard dispatch={dispatch} />} />
        </div>
      ) : (
        <Empty title={<FormattedMessage id="search.none-found" defaultMessage="None found" />} />
      )}
    </ResponsiveDialog>
  );
}

/** Entries without a time of day come last. */
const startOf = ({ startTime }: Dispatch): string => startTime ?? "~";
