import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../../core/support/state/useLatest";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { activityWindow } from "../../dashboard/activityWindow";
import HeatMapTable from "../../dashboard/HeatMapTable";
import { OrgDashboardService } from "../../dashboard/OrgDashboardService";
import { TimeSeries } from "../../dashboard/TimeSeries";
import { useActivityNames } from "../../dashboard/useActivityNames";

/** How much a person wrote, month by month. */
export default function UserHeatMapTab({ userId }: { userId: string }) {
  const [{ from, until }] = useState(() => activityWindow(30, "month"));
  const read = async (entity: "dispatch" | "chat") => {
    const rows = await OrgDashboardService.Instance.getStats({ entity, userId, from, until });
    return TimeSeries.reduceStream(from, until, rows, "month");
  };
  const dispatches = useLatest(() => read("dispatch"), [userId, from, until]);
  const chat = useLatest(() => read("chat"), [userId, from, until]);
  const names = useActivityNames();
  return (
    <div className="user-heat">
      <h3>
        <FormattedMessage id="admin.dashboard.dispatch" defaultMessage="Dispatch" />
      </h3>
      <WhenLoaded of={dispatches}>
        {(data) => <HeatMapTable data={data} labels={names.dispatch} limit={10} hue={130} />}
      </WhenLoaded>
      <h3>
        <FormattedMessage id="admin.tab.chat" defaultMessage="Chat" />
      </h3>
      <WhenLoaded of={chat}>
        {(data) => <HeatMapTable data={data} labels={names.chat} limit={10} hue={200} />}
      </WhenLoaded>
    </div>
  );
}
