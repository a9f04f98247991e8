import { FormattedMessage } from "react-intl";
import { compareText } from "../../core/support/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchCard from "../../streams/cards/DispatchCard";
import Empty from "../../ui/components/Empty";
import LongList from "../../ui/components/LongList";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";

/** The dispatches behind a number: the latest day first, and each day by its times. */
export default function ChartEntriesDialog({ ls, close }: { ls: readonly Dispatch[]; close: () => void }) {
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
