import { machineFormat } from "../../../core/support/dates/dates";
import { DispatchEditor } from "../../../ui/embedded";
import { useLastingState } from "../../../ui/layout/thrownPage";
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
  const day = machineFormat(date ?? new Date());
  const [isWriting, setWriting] = useLastingState(`card ${day} ${title}`, false);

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
      {isComplete ? (
        <div className="dashboard-card dashboard-card-quiet">{content}</div>
      ) : (
        <button
          type="button"
          className="dashboard-card"
          style={withInk({ background: options.background, ...imageBackground(options.image) })}
          onClick={() => setWriting(true)}
        >
          {content}
        </button>
      )}
      {isWriting && (
        <DispatchEditor open opts={{ ...options.dispatch, date: day }} close={() => setWriting(false)} />
      )}
    </>
  );
}
