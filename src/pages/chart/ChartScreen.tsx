import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSearchParams } from "react-router";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import LayoutPage from "../LayoutPage";
import { LayoutLoader } from "../layouts/LayoutLoader";
import ChartEntriesDialog from "./ChartEntriesDialog";
import ChartList from "./ChartList";
import "./chart.css";

/** The org's charts. A number in one leads to the dispatches behind it. */
export default function ChartScreen() {
  const { data: charts, error, retry } = useLatest(loadCharts, []);
  const [dispatches, setDispatches] = useState<Dispatch[]>();
  const [shown, show] = useSearchParams();
  const id = shown.get("chart") ?? undefined;

  useBusEvent(EventBus.PageNavigate, (_event, layoutId, page) => {
    show({ chart: layoutId, ...(page.context && { context: page.context }) });
  });

  return (
    <div className="chart-screen" style={{ height: LayoutMetrics.calcHeight(80) }}>
      <div className="scroll-area">
        {id ? (
          <LayoutPage
            id={id}
            context={shown.get("context")}
            date="today"
            callback={(_name, value) => Array.isArray(value) && setDispatches(value)}
          />
        ) : (
          <Empty
            icon="far fa-chart-line"
            title={<FormattedMessage id="chartlist.choose" defaultMessage="Select chart from right" />}
          />
        )}
      </div>
      {charts && <ChartList charts={charts} selected={id} onSelect={(chart) => show({ chart })} />}
      {!charts && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />)}
      {dispatches && <ChartEntriesDialog ls={dispatches} close={() => setDispatches(undefined)} />}
    </div>
  );
}

async function loadCharts() {
  const { data } = await new LayoutLoader().loadLayoutList("chart", "web");
  return data?.layouts ?? [];
}
