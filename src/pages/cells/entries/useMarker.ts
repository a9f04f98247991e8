import { useState, useSyncExternalStore } from "react";
import { useAppContext } from "../../../core/server/useSession";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../../dispatch/record/LocalDispatchFlags";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { LocalDispatches } from "../../../dispatch/service/LocalDispatches";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import type { MarkerSettings } from "./MarkerSettings";
import { newestOf } from "./newestOf";

/** A day's entry; pending as long as the server doesn't have it. */
export type MarkedDay = { id: string; image?: string; pending?: boolean };

/** The page's day of one marker: whether it was logged, and which targets apply. */
export function useMarker({ cell, date, context }: CellProps<MarkerSettings>) {
  const { userId, orgId } = useAppContext();
  const { connect, marker, alternate } = cell;
  /** What was logged here, by its day: the page's data may need a moment to bring it. */
  const [logged, setLogged] = useState<Record<string, string | undefined>>({});
  useSyncExternalStore(LocalDispatches.listen, () => LocalDispatches.changes);
  const isOn = RuleEngine.run(marker?.condition ?? "user is in-program", { userId: context ?? userId, date });
  const source = isOn ? connect?.source : alternate?.source;
  const { days, readAt, targets, setting } = usePage(({ data, shared }) => ({
    days: data[connect?.source ?? ""]?.ls,
    readAt: data[connect?.source ?? ""]?.readAt,
    targets: data[source ?? ""]?.ls,
    setting: isOn ? undefined : shared[marker?.name ?? ""],
  }));
  const day = date && machineFormat(date);

  if (!connect?.match || !marker || !date || !day || !days || !targets) return undefined;
  const { match } = connect;
  const onDay = match.date ? dayjs(date).format(match.date) : day;
  const isOfDay = ({ when, values }: Dispatch) =>
    when === onDay && values?.[match.metric ?? ""] === match.value;
  const written = () =>
    LocalDispatches.ownMissingIn({ dispatches: days, readAt: readAt ?? Date.now() }).find(isOfDay);
  const entry = days.find(isOfDay) ?? ((context ?? userId) === userId ? written() : undefined);
  const own = logged[day];
  const id = entry?.id ?? (LocalDispatches.isWaiting({ id: own }) ? own : LocalDispatches.storedId(own));
  const marked: MarkedDay | undefined =
    id && !LocalDispatchFlags.isDeleted(id)
      ? {
          id,
          image: entry?.attachments?.[0]?.id ?? undefined,
          pending: LocalDispatches.isWaiting({ id }),
        }
      : undefined;

  const trackerId = (isOn ? marker.prescription : marker.maintenance) ?? "";
  const target = newestOf(targets.filter((entry) => entry.trackerId === trackerId && entry.when <= day));

  /** Writes the day's entry at once. */
  const log = () => {
    const {
      tracker: trackerId,
      data: values,
      swimlane: lane = null,
      security: level,
      ...fields
    } = marker.dispatch ?? {};
    const dispatch = { when: day, orgId, ...fields, trackerId, values, wished: { lane, level } };
    const [id] = DispatchBatchSaver.saveDispatch(Dispatch.toTransport(dispatch), [userId]);
    setLogged((earlier) => ({ ...earlier, [day]: id }));
  };

  return {
    marked,
    target,
    setting,
    isFuture: day > machineFormat(new Date()),
    day,
    log,
  };
}
