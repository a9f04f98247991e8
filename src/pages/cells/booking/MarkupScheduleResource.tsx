/*
 * Puts the booking scheduler into the page below the cell's title and hands it the cell's `opts`
 * unchanged. It is always open here: closing it only reports "close" to the screen around the
 * page, where that listens.
 */
import { useAppContext } from "../../../core/server/useSession";
import { BookingScheduler } from "../../../ui/embedded";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import CellTitle from "../CellTitle";

type ScheduleResourceSettings = {
  opts?: {
    query?: string;
    rule?: Record<string, unknown>;
    dispatch?: Record<string, unknown> & { participants?: { id: string; role: string }[] };
  };
};

/** Books an appointment of the reader within the times that the org offers. */
export default function MarkupScheduleResource({
  cell,
  context,
  callback,
}: CellProps<ScheduleResourceSettings>) {
  // Stands in where the page names no user of its own; `context` goes first.
  const { userId } = useAppContext();
  return (
    <>
      <CellTitle cell={cell} />
      <BookingScheduler
        open
        variant="inline"
        opts={cell.opts}
        context={context ?? userId}
        onClose={() => callback?.(LayoutCallbackName.ScheduleResource, "close")}
      />
    </>
  );
}
