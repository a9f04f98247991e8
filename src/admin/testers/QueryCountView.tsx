import { Log } from "../../core/support/Log";
import { formatNumber } from "../../core/support/numbers/numbers";
import { useLatest } from "../../core/support/state/useLatest";
import { DispatchService } from "../../dispatch/service/DispatchService";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import RunState from "./RunState";

/** How many dispatches a query selects. */
export default function QueryCountView({ query }: { query: string }) {
  const counted = useLatest(
    async () => (await DispatchService.Instance.count(query)).data.dispatchesCount?.count,
    [query],
  );
  if (counted.error) return <RunState isRunning={false} error={Log.text(counted.error)} />;
  return (
    <WhenLoaded of={counted}>
      {(count) => <output className="query-count">{formatNumber(count ?? 0, "0,0")}</output>}
    </WhenLoaded>
  );
}
