import { type ReactNode, useMemo, useState } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { machineFormat } from "../../core/support/dates";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import { type DispatchesBySource, planOf } from "../days/programDay";
import type { CardWindow } from "./cardWindow";

const mostDispatches = 10_000;

type Source = { id?: string | null; jsonBase?: unknown };
type Answers = { day: string; lists: Record<string, Dispatch[]>; answered: readonly string[] };

/** What was done in each program around the days of the cards; one question a program. */
export function useSourceDispatches(
  sources: readonly Source[],
  { first, from, to }: CardWindow,
): { dispatches: DispatchesBySource; isBusy: boolean; loaders: ReactNode } {
  const day = machineFormat(first);
  const [answers, setAnswers] = useState<Answers>({ day, lists: {}, answered: [] });
  const questions = useMemo(() => {
    const span = `${machineFormat(from)} to ${machineFormat(to)}`;
    return sources.flatMap((source) => {
      const [question, ...more] = planOf(source).dataSources ?? [];
      if (more.length > 0) console.log("Don't support multiple data sources currently");
      const query = ProgramQueryRewriter.replaceSpan(question?.query, span);
      return query && source.id ? [{ id: source.id, query }] : [];
    });
  }, [sources, from, to]);

  // Answers for the days before a jump come too late to be shown; a failed one counts as answered.
  const take = (id: string, list?: Dispatch[]) =>
    setAnswers((held) => {
      const current = held.day === day ? held : { day, lists: held.lists, answered: [] };
      return {
        day,
        lists: list ? { ...current.lists, [id]: list } : current.lists,
        answered: current.answered.includes(id) ? current.answered : [...current.answered, id],
      };
    });
  const isCurrent = answers.day === day;
  return {
    dispatches: answers.lists,
    isBusy: questions.some(({ id }) => !isCurrent || !answers.answered.includes(id)),
    loaders: questions.map(({ id, query }) => (
      <DispatchSourceHOC
        key={id}
        id={`${id}:${day}`}
        query={query}
        date={first}
        limit={mostDispatches}
        onData={(list, meta) => meta.date === day && take(id, list)}
        onFailure={() => {
          Log.error("Failed loading screen");
          take(id);
        }}
      />
    )),
  };
}
