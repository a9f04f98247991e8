import { Log } from "../../core/support/Log";
import { formatNumber } from "../../core/support/numbers/numbers";
import { useLatest } from "../../core/support/state/useLatest";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { ProgramService } from "../../programs/services/ProgramService";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import RunState from "./RunState";

type Props = { query: string; entity: "program" | "dispatch" };

/** How much a query selects. */
export default function QueryCountView({ query, entity }: Props) {
  const counted = useLatest(() => countOf(query, entity), [query, entity]);
  if (counted.error) return <RunState isRunning={false} error={Log.text(counted.error)} />;
  return (
    <WhenLoaded of={counted}>
      {(count) => <output className="query-count">{formatNumber(count ?? 0, "0,0")}</output>}
    </WhenLoaded>
  );
}

async function countOf(query: string, entity: Props["entity"]) {
  if (entity === "program") return (await ProgramService.Instance.count(query))?.count;
  return (await DispatchService.Instance.count(query)).data.dispatchesCount?.count;
}
