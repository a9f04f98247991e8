import { useAppContext } from "../../../core/server/useSession";
import { useLatest } from "../../../core/support/useLatest";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
import { BookingScheduler } from "../../../ui/embedded";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import CellTitle from "../CellTitle";
import { ResourceAvailabilityService } from "./ResourceAvailabilityService";

type ScheduleResourceSettings = {
  opts?: { query?: string; rule?: Record<string, unknown>; dispatch?: Record<string, unknown> };
};

/** Books an appointment within the times that the org offers. */
export default function MarkupScheduleResource({
  cell,
  context,
  callback,
}: CellProps<ScheduleResourceSettings>) {
  const { userId } = useAppContext();
  const { data, error, retry } = useLatest(() => ResourceAvailabilityService.Instance.getResources(), []);
  return (
    <>
      <CellTitle cell={cell} />
      {error ? (
        <LoadFailed error={error} onRetry={retry} />
      ) : data ? (
        <BookingScheduler
          open
          variant="inline"
          opts={cell.opts}
          ls={data}
          userId={context ?? userId}
          onClose={() => callback?.(LayoutCallbackName.ScheduleResource, "close")}
        />
      ) : (
        // Without the times that are offered, the calendar would offer all of them.
        <ListSkeleton shape="line" />
      )}
    </>
  );
}
