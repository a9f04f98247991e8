import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { AdminTabProps } from "../frame/AdminTabProps";
import CounterTable from "./CounterTable";

/** Counters of the record. */
export default function StatsTab({ view, opts: { stats } }: AdminTabProps) {
  const counters = useLatest(() => stats!.load(view.id), [stats, view.id]);
  return <WhenLoaded of={counters}>{(data) => <CounterTable data={data} map={stats!.map} />}</WhenLoaded>;
}
