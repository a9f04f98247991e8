import { type ComponentType, lazy, Suspense } from "react";
import PartBoundary from "./components/PartBoundary";
import { retriable } from "./components/retriable";

/**
 * A part of a higher layer that lower ones draw. It loads on first use, in its own place: while it loads, and when
 * it fails, what surrounds it stays.
 */
function embedded<Props extends object>(load: () => Promise<{ default: ComponentType<Props> }>) {
  const Part = lazy(retriable(load)) as unknown as ComponentType<Props>;
  return (props: Props) => (
    <PartBoundary>
      <Suspense>
        <Part {...props} />
      </Suspense>
    </PartBoundary>
  );
}

export const BookingScheduler = embedded(() => import("../calls/booking/BookingScheduler"));
export const DispatchCard = embedded(() => import("../streams/cards/DispatchCard"));
export const DispatchDialogs = embedded(() => import("../streams/detail/DispatchDialogs"));
export const DispatchEditor = embedded(() => import("../streams/editor/DispatchEditor"));
export const DispatchFeed = embedded(() => import("../streams/feed/DispatchFeed"));
export const JoinMeetingButton = embedded(() => import("../calls/meetings/JoinMeetingButton"));
export const LayoutPage = embedded(() => import("../pages/LayoutPage"));
export const ManagedLayoutDialog = embedded(() => import("../programs/actions/ManagedLayoutDialog"));
export const ProgramCatalog = embedded(() => import("../programs/tickets/ProgramCatalog"));
export const ProgramHistory = embedded(() => import("../programs/history/ProgramHistory"));
export const ProgramTicketsScreen = embedded(() => import("../programs/tickets/ProgramTicketsScreen"));
export const WikiPageView = embedded(() => import("../programs/wiki/WikiPageView"));
export const WorkflowInbox = embedded(() => import("../streams/inbox/WorkflowInbox"));
