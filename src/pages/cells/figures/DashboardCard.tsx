import { machineFormat } from "../../../core/support/dates/dates";
import { DispatchEditor } from "../../../ui/embedded";
import { useLastingState } from "../../../ui/layout/thrownPage";
import { useOffersEntry } from "../useOffersEntry";
import { withInk } from "../withInk";
import { type DashboardCardData, statusText } from "./dashboardCards";
import { imageBackground } from "./imageBackground";

export default function DashboardCard({
  connection,
  value,
  isComplete,
  date,
}: Omit<DashboardCardData, "index"> & { date?: Date }) {
  const { title, options = {} } = connection;
  const isOffered = useOffersEntry(options.dispatch?.tracker) && !isComplete;
  const day = machineFormat(date ?? new Date());
  const [isWriting, setWriting] = useLastingState(`card ${day} ${title}`, false);

  const look = isComplete
    ? { className: "dashboard-card dashboard-card-quiet" }
    : {
        className: "dashboard-card",
        style: withInk({ background: options.background, ...imageBackground(options.image) }),
      };
  const content = (
    <>
      <strong className="dashboard-card-title">
        <bdi>{title}</bdi>
      </strong>
      <span>
        <bdi>{isComplete ? options.complete : options.instruction}</bdi>
      </span>
      <span className="dashboard-card-status">
        <bdi>{statusText(value, options)}</bdi>
      </span>
    </>
  );
  return (
    <>
      {isOffered ? (
        <button type="button" {...look} onClick={() => setWriting(true)}>
          {content}
        </button>
      ) : (
        <div {...look}>{content}</div>
      )}
      {isWriting && (
        <DispatchEditor open opts={{ ...options.dispatch, date: day }} close={() => setWriting(false)} />
      )}
    </>
  );
}
