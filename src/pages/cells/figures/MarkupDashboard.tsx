import type { CellProps } from "../CellProps";
import type { ChartFold } from "../series/DataSeries";
import { useDataSeries } from "../series/useDataSeries";
import WhenAnswered from "../series/WhenAnswered";
import DashboardCard from "./DashboardCard";
import { type DashboardConnection, dashboardCards } from "./dashboardCards";
import "./figures.css";

/** A card for each thing to do today; a tap begins the entry that completes it. */
export default function MarkupDashboard({
  cell,
  date,
}: CellProps<{ connect?: DashboardConnection[]; dashboard?: ChartFold }>) {
  const { connect, dashboard } = cell;
  const fold = useDataSeries(connect, dashboard);
  if (!connect || !fold) return null;
  return (
    <WhenAnswered connect={connect}>
      <div className="dashboard-cards">
        {dashboardCards(fold).map(({ index, ...card }) => (
          <DashboardCard key={index} {...card} date={date} />
        ))}
      </div>
    </WhenAnswered>
  );
}
