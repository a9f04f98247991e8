import { useDeferredValue, useState } from "react";
import { useIntl } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { type Latest, useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import PageScreen from "../frame/PageScreen";
import { loadOrgCounters } from "../orgs/orgCounters";
import { activityWindow } from "./activityWindow";
import HeatMapTable, { type HeatMapTableProps } from "./HeatMapTable";
import { OrgDashboardService } from "./OrgDashboardService";
import OrgDonuts from "./OrgDonuts";
import StreamBarChart from "./StreamBarChart";
import { TimeSeries, type TimeSeriesResult } from "./TimeSeries";
import { useActivityNames } from "./useActivityNames";

type Activity = { days: TimeSeriesResult; groups: TimeSeriesResult; destinations: TimeSeriesResult };

/** How many people the org has, and how much they wrote in the last three months. */
export default function AdminDashboard() {
  const { orgId } = useAppContext();
  const [{ from, until }] = useState(() => activityWindow(3, "month"));
  const read = async (entity: "chat" | "dispatch"): Promise<Activity> => {
    const rows = await OrgDashboardService.Instance.getStats({ entity, from, until });
    return {
      days: await TimeSeries.reduceStream(from, until, rows, "day"),
      groups: await TimeSeries.reduceStream(from, until, rows, "week"),
      destinations: await TimeSeries.reduceStream(from, until, rows, "week", "destinationName"),
    };
  };
  const counters = useLatest(() => loadOrgCounters(orgId), [orgId]);
  const chat = useLatest(() => read("chat"), [orgId, from, until]);
  const dispatches = useLatest(() => read("dispatch"), [orgId, from, until]);

  const { formatMessage } = useIntl();
  const names = useActivityNames();
  return (
    <PageScreen>
      <div className="dashboard">
        <WhenLoaded of={counters}>{(data) => <OrgDonuts data={data} size={220} />}</WhenLoaded>
        <ActivityPart
          of={chat}
          title={formatMessage({ id: "admin.tab.chat", defaultMessage: "Chat" })}
          volume={formatMessage({ id: "admin.dashboard.chatVolume", defaultMessage: "Chat volume" })}
          groups={{
            title: formatMessage({ id: "admin.dashboard.chatActivity", defaultMessage: "Chat activity" }),
            labels: names.chat,
            hue: 200,
          }}
          destinations={{
            title: formatMessage({ id: "admin.dashboard.chatChannels", defaultMessage: "Chat channels" }),
            labels: { $: names.chat.direct },
            hue: 225,
          }}
        />
        <ActivityPart
          of={dispatches}
          title={formatMessage({ id: "admin.dashboard.dispatch", defaultMessage: "Dispatch" })}
          groups={{
            title: formatMessage({
              id: "admin.dashboard.dispatchTrackers",
              defaultMessage: "Dispatch trackers",
            }),
            labels: names.dispatch,
            hue: 130,
          }}
          destinations={{
            title: formatMessage({
              id: "admin.dashboard.dispatchDestinations",
              defaultMessage: "Dispatch destinations",
            }),
            labels: { $: "---" },
            hue: 180,
          }}
        />
      </div>
    </PageScreen>
  );
}

type Heat = Pick<HeatMapTableProps, "labels" | "hue"> & { title: string };

type ActivityPartProps = {
  of: Latest<Activity>;
  title: string;
  /** What the bars count, where the title doesn't say it. */
  volume?: string;
  groups: Heat;
  destinations: Heat;
};

function ActivityPart({ of, title, volume, groups, destinations }: ActivityPartProps) {
  // Charts take long to draw. The page can do other things meanwhile.
  const drawn = useDeferredValue(of);
  return (
    <section>
      <h2>{title}</h2>
      <WhenLoaded of={drawn}>
        {(activity) => (
          <>
            {volume && <h3>{volume}</h3>}
            <StreamBarChart data={activity.days} title={volume ?? title} style={{ height: 100 }} />
            <div className="dashboard-heat">
              <HeatPart data={activity.groups} {...groups} />
              <HeatPart data={activity.destinations} {...destinations} />
            </div>
          </>
        )}
      </WhenLoaded>
    </section>
  );
}

const HeatPart = ({ title, ...heat }: Heat & { data: TimeSeriesResult }) => (
  <div>
    <h3>{title}</h3>
    <HeatMapTable {...heat} limit={10} />
  </div>
);
