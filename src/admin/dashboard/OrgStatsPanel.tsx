import { FormattedMessage, useIntl } from "react-intl";
import { OrgService } from "../../core/entities/OrgService";
import { refusalReason } from "../../core/server/Refusal";
import { useLatest } from "../../core/support/state/useLatest";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { activityWindow } from "./activityWindow";
import { OrgDashboardService } from "./OrgDashboardService";
import OrgDonuts from "./OrgDonuts";
import StreamBarChart from "./StreamBarChart";
import { TimeSeries } from "./TimeSeries";

async function loadOrg(id: string) {
  const { from, until } = activityWindow(6, "week");
  const read = async (entity: "chat" | "dispatch") => {
    const rows = await OrgDashboardService.Instance.getStats({ entity, from, until, org: id });
    return TimeSeries.reduceStream(from, until, rows, "week");
  };
  const [{ data }, chat, dispatches] = await Promise.all([
    OrgService.Instance.getStats(id),
    read("chat"),
    read("dispatch"),
  ]);
  if (!data.orgStats) throw new Error("No counters in the answer");
  return { name: data.org?.name, counters: data.orgStats, chat, dispatches };
}

/** How much one of several orgs is used. */
export default function OrgStatsPanel({ id }: { id?: string }) {
  return id ? (
    <OrgStats key={id} id={id} />
  ) : (
    <Empty
      icon="fal fa-chart-bar"
      title={<FormattedMessage id="admin.orgs.choose" defaultMessage="Click to see stats" />}
    />
  );
}

function OrgStats({ id }: { id: string }) {
  const org = useLatest(() => loadOrg(id), [id]);
  const { formatMessage } = useIntl();
  if (!org.data && refusalReason(org.error)) {
    return (
      <Empty
        icon="fal fa-lock"
        title={
          <FormattedMessage id="admin.orgs.refused" defaultMessage="You don't have permission for this org" />
        }
      />
    );
  }
  const chat = formatMessage({ id: "admin.dashboard.chatVolume", defaultMessage: "Chat volume" });
  const dispatch = formatMessage({ id: "admin.dashboard.dispatch", defaultMessage: "Dispatch" });
  return (
    <WhenLoaded of={org}>
      {({ name, counters, chat: chats, dispatches }) => (
        <div className="dashboard">
          <h2>{name}</h2>
          <OrgDonuts data={counters} size={180} />
          <section>
            <h3>{chat}</h3>
            <StreamBarChart data={chats} title={chat} type="area-step" style={{ height: 80 }} />
          </section>
          <section>
            <h3>{dispatch}</h3>
            <StreamBarChart data={dispatches} title={dispatch} type="area-step" style={{ height: 80 }} />
          </section>
        </div>
      )}
    </WhenLoaded>
  );
}
