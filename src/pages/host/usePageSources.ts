import { useEffect, useLayoutEffect, useMemo, useRef } from "react";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchAnswer } from "../../dispatch/service/dispatchAnswers";
import { useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import type { IncompleteNoteProps } from "../../ui/loading/IncompleteNote";
import type { LayoutDataSource } from "../LayoutDocument";
import type { PageState } from "./PageState";

/** Gets the dispatches of a data source, and the first day that was asked for. */
export type OnSourceData = (
  list: readonly Dispatch[],
  source: LayoutDataSource,
  meta: { date?: string },
) => void;

type PageSources = {
  sources: readonly LayoutDataSource[];
  date: Date;
  /** The user whom "$context" stands for. */
  context?: string;
  onData?: OnSourceData;
};

/**
 * Asks the questions of a page and puts the answers into its state. Those of another day stay until the new ones are
 * there, but go when it's clear that those don't come. Cells say which answers they miss; what is left to say for the
 * page is whether a refresh failed.
 */
export function usePageSources(
  page: PageState,
  { sources, date, context, onData }: PageSources,
): IncompleteNoteProps {
  const questions = useMemo(
    () =>
      Object.fromEntries(
        sources.map(({ id, query, granularity }) => [
          id,
          { query: forContext(query, context), date, granularity },
        ]),
      ),
    [sources, date, context],
  );
  const { data: answers, ...state } = useDispatchAnswers(questions);
  const given = useRef<Record<string, DispatchAnswer | undefined>>({});

  const expectNew = useStableCallback(() => {
    for (const id of Object.keys(questions)) {
      // Not all questions are about the day.
      if (answers?.[id]) continue;
      given.current[id] = undefined;
      page.setMissing(id, {});
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each question once
  useLayoutEffect(expectNew, [page, questions]);

  const take = useStableCallback(() => {
    for (const source of sources) {
      const answer = answers?.[source.id];
      if (!answer || answer === given.current[source.id]) continue;
      given.current[source.id] = answer;
      const { dispatches, startDate, endDate, readAt } = answer;
      page.setData(source.id, { ls: dispatches, e: { startDate, endDate }, readAt });
      onData?.(dispatches, source, { date: firstDay(date, source.granularity) });
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each answer once
  useEffect(take, [answers]);

  const { error, retry } = state;
  const miss = useStableCallback(() => {
    for (const { id } of sources) {
      if (answers?.[id]) continue;
      given.current[id] = undefined;
      page.setMissing(id, { retry });
    }
  });
  useEffect(() => {
    if (error) miss();
  }, [error, miss]);

  const isKnown = sources.every(({ id }) => answers?.[id]);
  return { ...state, isComplete: state.isComplete || !isKnown };
}

function forContext(query: LayoutDataSource["query"], context?: string): string {
  const text = [query].flat().join(" ");
  return context ? text.replace(/\$context/gi, () => context) : text;
}

const firstDay = (date: Date, granularity = "day") =>
  machineFormat(dayjs(date).startOf(granularity as "day"));
