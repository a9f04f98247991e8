import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../../core/support/platform/LayoutMetrics";
import { scrolledByKeys } from "../../../ui/keyboard/scrolledByKeys";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { useAccent } from "../../../ui/styles/useAccent";
import { shownDashboard } from "./dashboardsOf";
import ProgramDashboardChart from "./ProgramDashboardChart";
import ProgramNavigator, { type ProgramSelection } from "./ProgramNavigator";
import ProgramSummaryTable from "./ProgramSummaryTable";
import { useLivePrograms } from "./useLivePrograms";
import "./dashboard.css";

/** Where trainers see how their programs go: all of them at a glance, or a dashboard of one. */
export default function ProgramsDashboardScreen() {
  const accent = useAccent();
  const live = useLivePrograms();
  const [selection, setSelection] = useState<ProgramSelection>();
  const [chosen, setChosen] = useState<string>();
  const dashboard = selection && shownDashboard(selection.kind, chosen);
  return (
    <div
      className="programs-dashboard"
      style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), ...accent }}
    >
      <WhenLoaded of={live}>
        {(kinds) =>
          kinds.length === 0 ? (
            <Empty
              icon="users-class"
              title={
                <FormattedMessage
                  id="programs.none-live"
                  defaultMessage="No program runs now or starts within three weeks"
                />
              }
            />
          ) : (
            <>
              <div className="scroll-area" {...scrolledByKeys}>
                {selection ? (
                  <ProgramDashboardChart {...selection} dashboard={dashboard} />
                ) : (
                  <ProgramSummaryTable kinds={kinds} />
                )}
              </div>
              <ProgramNavigator
                kinds={kinds}
                selection={selection}
                onSelect={setSelection}
                dashboard={dashboard}
                onDashboard={setChosen}
              />
            </>
          )
        }
      </WhenLoaded>
    </div>
  );
}
