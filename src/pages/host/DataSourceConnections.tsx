import { useState } from "react";
import { dayjs, machineFormat } from "../../core/support/dates";
import { EventBus } from "../../core/support/EventBus";
import { nextId } from "../../core/support/ids";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import type { DispatchSourceMeta } from "../../dispatch/service/DispatchQueryCache";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import type { LayoutDataSource } from "../LayoutDocument";

export type OnSourceData = (list: Dispatch[], source: LayoutDataSource, meta: DispatchSourceMeta) => void;

export type DataSourceConnectionsProps = {
  /** Of the page. Nothing is asked without it. */
  id?: string | null;
  ls?: readonly LayoutDataSource[];
  date?: Date;
  /** The user whom "$context" stands for. */
  context?: string | null;
  onData: OnSourceData;
  onFailure?: (source: LayoutDataSource, retry: () => void) => void;
};

const mostDispatches = 100_000;

/** Asks the questions of a page and hands over each answer, also when dispatches have changed. Draws nothing. */
export default function DataSourceConnections(props: DataSourceConnectionsProps) {
  const { id, ls, date, context, onData, onFailure } = props;
  const [attempts, setAttempts] = useState<Record<string, number>>({});
  if (!id) return null;
  return ls?.map((source, index) => (
    <DispatchSourceHOC
      key={[id, source.id, index, context, attempts[source.id]].join(":")}
      id={source.id}
      query={forContext(source.query, context)}
      granularity={source.granularity}
      date={date}
      limit={mostDispatches}
      onData={(list, meta) => {
        // The answer for a day that the page has left.
        if (date && meta.date !== firstDay(date, source.granularity)) return;
        onData(LocalDispatchFlags.skipDeleted(list), source, meta);
        EventBus.send(EventBus.DataSourceChange, source.id, `data${nextId()}`);
      }}
      onFailure={() =>
        onFailure?.(source, () =>
          setAttempts((made) => ({ ...made, [source.id]: (made[source.id] ?? 0) + 1 })),
        )
      }
    />
  ));
}

function forContext(query: LayoutDataSource["query"], context?: string | null): string {
  const text = [query].flat().join(" ");
  return context ? text.replace(/\$context/gi, () => context) : text;
}

function firstDay(date: Date, granularity = "day"): string {
  return machineFormat(dayjs(date).startOf(granularity as "day"));
}
