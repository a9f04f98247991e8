import { useEffect, useState } from "react";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { useStableCallback } from "../../core/support/useStableCallback";
import { DispatchSource, type DispatchSourceParent } from "./DispatchSource";

export type DispatchSourceProps = DispatchSourceParent & {
  /** The page size asked of the server. */
  limit?: number;
  /** The question; "$date" in it stands for the day below. Several texts make one question. */
  query?: string | readonly string[] | null;
  date?: Dayjs | Date | string | null;
  /** The unit of time that the parent shows; its first day counts. "day" unless given. */
  granularity?: string;
  /** Names the parent's question: another id asks anew, another query text alone does not. */
  id?: unknown;
};

/** Hands its parent the dispatches that a query selects, and again when dispatches changed. Draws nothing. */
export default function DispatchSourceHOC(props: DispatchSourceProps) {
  const { query, date, granularity = "day", id, limit } = props;
  const onData = useStableCallback(props.onData);
  const onFailure = useStableCallback(props.onFailure);
  const onQuerystart = useStableCallback(props.onQuerystart);
  const [source] = useState(() => new DispatchSource({ onData, onFailure, onQuerystart }));
  const day = date ? machineFormat(dayjs(date).startOf(granularity as "day")) : undefined;
  const isAsked = Boolean(query?.length);

  useEffect(() => () => source.close(), [source]);

  const ask = useStableCallback(() => {
    const text = [query ?? []].flat().join(" ");
    source.ask({ query: day ? text.replace(/\$date/gi, day) : text, id, date: day }, limit);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of these is a new question
  useEffect(() => {
    if (isAsked) ask();
  }, [isAsked, id, day, ask]);

  return null;
}
