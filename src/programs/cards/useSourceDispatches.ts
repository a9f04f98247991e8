import { useMemo } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { machineFormat } from "../../core/support/dates/dates";
import type { Latest } from "../../core/support/state/useLatest";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { type DispatchQuestion, useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import { type DispatchesBySource, planOf } from "../days/programDay";
import type { CardWindow } from "./cardWindow";
import { type CardSource, longTaskQuery, longTrackers } from "./longTaskQuery";

/** What was done in each program around the days of the cards, and earlier of what is due once in a long time. */
export function useSourceDispatches(
  sources: readonly CardSource[],
  cards: CardWindow,
): Omit<Latest<unknown>, "data"> & { dispatches: DispatchesBySource } {
  const questions = useMemo((): Record<string, DispatchQuestion> => {
    const span = `${machineFormat(cards.from)} to ${machineFormat(cards.to)}`;
    const entries = sources.flatMap((source) => {
      const [{ query } = {}, ...more] = planOf(source).dataSources ?? [];
      if (more.length > 0) console.log("Don't support multiple data sources currently");
      return [
        [source.id ?? "", { query: ProgramQueryRewriter.replaceSpan(query, span), date: cards.first }],
        [longAgo(source), { query: longTaskQuery(source, query, cards), date: cards.first }],
      ];
    });
    return Object.fromEntries(entries);
  }, [sources, cards]);
  const { data, ...state } = useDispatchAnswers(questions);
  const dispatches = useMemo(() => {
    const [from, to] = [machineFormat(cards.from), machineFormat(cards.to)];
    // Where a plan asks nothing, nothing was done.
    const answerTo = (name: string) => (questions[name]?.query ? data?.[name]?.dispatches : []);
    const entries = sources.map((source) => {
      const name = source.id ?? "";
      const around = answerTo(name);
      // A plan's own question may find more than was asked for.
      const trackers = longTrackers(source);
      const others = answerTo(longAgo(source))?.filter(
        ({ when, trackerId }) => (when < from || when > to) && trackers.has(trackerId ?? ""),
      );
      const known = around && [...(others ?? []), ...around];
      const readAt = data?.[name]?.readAt;
      const own = known && readAt ? LocalDispatches.ownMissingIn({ dispatches: known, readAt }) : [];
      return [name, known && [...known, ...own]];
    });
    return Object.fromEntries(entries);
  }, [sources, cards, questions, data]);
  return { dispatches, ...state };
}

const longAgo = ({ id }: CardSource) => `${id} long ago`;
