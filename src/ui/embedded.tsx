import { type ComponentProps, type ComponentType, Suspense } from "react";
import ModalHost from "./dialogs/ModalHost";
import { fetchable } from "./loading/fetchable";
import ListSkeleton from "./loading/ListSkeleton";
import PageSkeleton from "./loading/PageSkeleton";
import PartBoundary from "./loading/PartBoundary";
import { retriable } from "./loading/retriable";

/**
 * A part of a higher layer that lower ones draw. It loads on first use, in its own place: while it loads, and when
 * it fails, what surrounds it stays. `name` is what people call it; `fetch` loads it ahead. `Shape` is drawn until it is
 * there: what fills a place has the one of what it loads next.
 */
function embedded<Props extends object>(
  name: string,
  load: () => Promise<{ default: ComponentType<Props> }>,
  Shape?: ComponentType<NoInfer<Props>>,
) {
  const part = fetchable(retriable(load));
  const Part = part as unknown as ComponentType<Props>;
  return Object.assign(
    (props: Props) => (
      <PartBoundary name={name} of={plainValues(props)}>
        <Suspense fallback={Shape && <Shape {...props} />}>
          <Part {...props} />
        </Suspense>
      </PartBoundary>
    ),
    { fetch: part.fetch },
  );
}

/** Ids and settings, as opposed to callbacks, which are new with every drawing. */
const plainValues = (props: object) =>
  Object.values(props)
    .filter((value) => !(value instanceof Object))
    .join();

const Cards = () => <ListSkeleton shape="card" />;
const Lines = () => <ListSkeleton shape="line" />;

export const BookingScheduler = embedded("Booking", () => import("../calls/booking/BookingScheduler"), Cards);
export const DispatchDialogs = embedded("Dispatch", () => import("../streams/detail/DispatchDialogs"));
export const DispatchEditor = embedded("Editor", () => import("../streams/editor/DispatchEditor"));
export const DispatchFeed = embedded("Stream", () => import("../streams/feed/DispatchFeed"), Cards);
export const JoinCodeForm = embedded("Code", () => import("../shell/screens/JoinCodeForm"));
export const JoinMeetingButton = embedded("Meeting", () => import("../calls/meetings/JoinMeetingButton"));
export const LayoutPage = embedded("admin.org.page", () => import("../pages/LayoutPage"), PageSkeleton);
export const ManagedLayoutDialog = embedded("Form", () => import("../programs/actions/ManagedLayoutDialog"));
export const ProgramCatalog = embedded(
  "header.catalog",
  () => import("../programs/tickets/ProgramCatalog"),
  Cards,
);
export const ProgramHistory = embedded(
  "admin.menu.programs",
  () => import("../programs/history/ProgramHistory"),
  () => <ListSkeleton />,
);
export const ProgramTicketsScreen = embedded(
  "admin.menu.programs",
  () => import("../programs/tickets/ProgramTicketsScreen"),
  Cards,
);
const ProfileDialog = embedded("profile.title", () => import("../people/profile/UserProfileDialog"));
export const UserProfileDialog = ({ open, close, ...opts }: ComponentProps<typeof ProfileDialog>) => (
  <ModalHost dialog={ProfileDialog} opts={opts} open={open} close={close} />
);
export const WikiPageDialog = embedded("Wiki", () => import("../programs/wiki/WikiPageDialog"));
export const WikiPageView = embedded("Wiki", () => import("../programs/wiki/WikiPageView"), Lines);
export const WorkflowInbox = embedded("title.inbox", () => import("../streams/inbox/WorkflowInbox"), Lines);
