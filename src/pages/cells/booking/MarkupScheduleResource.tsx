import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../../core/server/useSession";
import { BookingScheduler } from "../../../ui/embedded";
import Empty from "../../../ui/loading/Empty";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import CellTitle from "../CellTitle";

type ScheduleResourceSettings = {
  opts?: {
    query?: string;
    rule?: Record<string, unknown>;
    dispatch?: Record<string, unknown> & { participants?: { id: string; role: string }[] };
  };
};

/** Without a tracker nothing would show the time. */
const canBeBooked = ({ opts: { dispatch, rule } = {} }: ScheduleResourceSettings) =>
  Boolean(dispatch?.trackerId || rule?.trackerId);

/** Books an appointment within the times that the org offers. */
export default function MarkupScheduleResource({
  cell,
  context,
  callback,
}: CellProps<ScheduleResourceSettings>) {
  const { userId } = useAppContext();
  return (
    <>
      <CellTitle cell={cell} />
      {canBeBooked(cell) ? (
        <BookingScheduler
          open
          variant="inline"
          opts={cell.opts}
          userId={context ?? userId}
          onClose={() => callback?.(LayoutCallbackName.ScheduleResource, "close")}
        />
      ) : (
        <Empty
          icon="far fa-calendar-times"
          title={<FormattedMessage id="booking.nobody" defaultMessage="Nothing can be booked here yet." />}
        />
      )}
    </>
  );
}
