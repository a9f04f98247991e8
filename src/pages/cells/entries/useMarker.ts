import { useState } from "react";
import { useAppContext } from "../../../core/server/useSession";
import { dayjs, machineFormat } from "../../../core/support/dates";
import { Log } from "../../../core/support/Log";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../../dispatch/record/LocalDispatchFlags";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import { storeDispatch } from "../../../dispatch/service/storeDispatch";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import { useDeletions } from "../../../streams/calendar/useDeletions";
import { notices } from "../../../ui/components/notices";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import type { MarkerSettings } from "./MarkerSettings";

/** What is known of a day's entry, before the page's data bring it and after. */
export type MarkedDay = { id?: string; image?: string; pending?: boolean };

/** The page's day of one marker: whether it was logged, and which targets apply. */
export function useMarker({ cell, date, context }: CellProps<MarkerSettings>) {
  const { userId, orgId } = useAppContext();
  const { connect, marker, alternate } = cell;
  const [written, setWritten] = useState<Record<string, MarkedDay>>({});
  const isOn = RuleEngine.run(marker?.condition ?? "user is in-program", { userId: context ?? userId, date });
  const source = isOn ? connect?.source : alternate?.source;
  const { days, targets, setting } = usePage(({ data, shared }) => ({
    days: data[connect?.source ?? ""]?.ls,
    targets: data[source ?? ""]?.ls,
    setting: isOn ? undefined : shared[marker?.name ?? ""],
  }));
  const day = date && machineFormat(date);

  // An entry that is deleted leaves its day open, and takes it again if the server keeps it.
  useDeletions();

  if (!connect?.match || !marker || !date || !day || !days || !targets) return undefined;
  const { match } = connect;
  const onDay = dayjs(date).format(match.date);
  const entry = days.find(
    ({ id, when, values }) =>
      when === onDay && values?.[match.metric ?? ""] === match.value && !LocalDispatchFlags.isDeleted(id),
  );
  const own = written[day];
  const known = LocalDispatchFlags.isDeleted(own?.id) ? undefined : own;
  const marked: MarkedDay | undefined = entry
    ? { id: entry.id ?? undefined, image: entry.attachments?.[0]?.id ?? undefined }
    : known;

  /** Writes the day's entry at once. A second tap can't write another while the first is on its way. */
  const log = async () => {
    const note = (state: MarkedDay) => setWritten((earlier) => ({ ...earlier, [day]: state }));
    const { tracker: trackerId, data: values, ...fields } = marker.dispatch ?? {};
    note({ pending: true });
    try {
      const saved = await storeDispatch(
        DispatchService.Instance.prepare({
          when: day,
          userId: context ?? userId,
          orgId,
          ...fields,
          trackerId,
          values,
        }),
      );
      note({ id: saved.id ?? undefined });
    } catch (failure) {
      Log.error(failure);
      note({});
      notices.show({ id: "error.saving", defaultMessage: "There was a problem saving. Please try again." });
    }
  };

  return {
    marked: marked?.id || marked?.pending ? marked : undefined,
    target: latestTarget(targets, (isOn ? marker.prescription : marker.maintenance) ?? "", day),
    setting,
    isFuture: day > machineFormat(new Date()),
    day,
    log,
  };
}

/** The newest entry of the tracker that was written for the day or before it. */
function latestTarget(entries: readonly Dispatch[], trackerId: string, day: string): Dispatch | undefined {
  return entries
    .filter((entry) => entry.trackerId === trackerId && entry.when <= day)
    .reduce<Dispatch | undefined>(
      (latest, entry) => (latest && latest.when >= entry.when ? latest : entry),
      undefined,
    );
}
