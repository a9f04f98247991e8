import { useMemo } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { machineFormat } from "../../core/support/dates/dates";
import type { Latest } from "../../core/support/state/useLatest";
import { type DispatchQuestion, useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import { type DispatchesBySource, planOf } from "../days/programDay";
import type { CardWindow } from "./cardWindow";

type Source = { id?: string | null; jsonBase?: unknown };

/** Where a plan doesn't say what to ask, all that the member wrote can complete its tasks. */
const ownEntries = { query: "current user, all trackers from $span" };

/** What was done in each program around the days of the cards; one question a program. */
export function useSourceDispatches(
  sources: readonly Source[],
  { first, from, to }: CardWindow,
): Omit<Latest<unknown>, "data"> & { dispatches: DispatchesBySource } {
  const questions = useMemo((): Record<string, DispatchQuestion> => {
    const span = `${machineFormat(from)} to ${machineFormat(to)}`;
    const entries = sources.map(({ id, ...source }) => {
      const [question = ownEntries, ...more] = planOf(source).dataSources ?? [];
      if (more.length > 0) console.log("Don't support multiple data sources currently");
      return [id ?? "", { query: ProgramQueryRewriter.replaceSpan(question.query, span), date: first }];
    });
    return Object.fromEntries(entries);
  }, [sources, first, from, to]);
  const { data, ...state } = useDispatchAnswers(questions);
  const dispatches = useMemo(() => {
    const entries = Object.entries(questions).map(([id, { query }]) => [
      id,
      // Where a plan asks nothing, nothing was done.
      query ? data?.[id]?.dispatches : [],
    ]);
    return Object.fromEntries(entries);
  }, [questions, data]);
  return { dispatches, ...state };
}
