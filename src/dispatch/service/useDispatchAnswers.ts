import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { useClientOrg } from "../../core/server/useClientOrg";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useCalendarDay } from "../../core/support/dates/useToday";
import { type EarlierAnswer, type Latest, useLatest } from "../../core/support/state/useLatest";
import { type DispatchAnswer, dispatchAnswers } from "./dispatchAnswers";
import { followsToday } from "./followsToday";
import { LocalDispatches } from "./LocalDispatches";
import { withWrittenHere } from "./withWrittenHere";

export type DispatchQuestion = {
  /** Selects the dispatches; "$date" in it stands for the day below. Several texts make one query. */
  query?: string | readonly string[] | null;
  date?: Dayjs | Date | string | null;
  /** The unit of time around `date` whose first day counts. "day" unless given. */
  granularity?: string;
  /** The most that are wanted; all unless given. */
  limit?: number;
};

/** The answers by the names of their questions. One that is missing is not known. */
type DispatchAnswers = Readonly<Record<string, DispatchAnswer | undefined>>;

const withWritten = (answers: DispatchAnswers): DispatchAnswers =>
  Object.fromEntries(
    Object.entries(answers).map(([name, answer]) => [name, answer && withWrittenHere(answer)]),
  );

/**
 * Several questions of one screen, loaded as by `useLatest`: each answer shows as soon as it is there, and all are
 * kept current while dispatches change. What is written here stands in them at once. Whoever comes back to a question
 * finds its last answer until the next one is there, also without a line.
 */
export function useDispatchAnswers(
  questions: Readonly<Record<string, DispatchQuestion>>,
  options?: { keep?: boolean },
): Latest<DispatchAnswers> {
  const [reader] = useState(() => ({}));
  const org = useClientOrg();
  const today = useCalendarDay();
  const texts = Object.entries(questions).flatMap(([name, question]) => {
    const text = textOf(question);
    return text ? [{ name, text, limit: question.limit, day: followsToday(text) ? today : undefined }] : [];
  });
  const { ask, earlier } = askAll(reader, texts);
  const latest = useLatest(ask, [org, JSON.stringify(texts)], { ...options, earlier });
  const { retry } = latest;
  useEffect(() => dispatchAnswers.listen(retry), [retry]);
  useEffect(() => () => dispatchAnswers.leave(reader), [reader]);
  const { data } = latest;
  const changes = useSyncExternalStore(LocalDispatches.listen, () => LocalDispatches.changes);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change lays other records over the same answers
  const current = useMemo(() => data && withWritten(data), [data, changes]);
  return { ...latest, data: current };
}

function textOf({ query, date, granularity = "day" }: DispatchQuestion): string {
  const text = [query ?? []].flat().join(" ");
  if (!date) return text;
  return text.replace(/\$date/gi, machineFormat(dayjs(date).startOf(granularity as "day")));
}

type Question = { name: string; text: string; limit?: number };

/** What is known of the answers outlives a failure of some, and a refresh. */
function askAll(reader: object, questions: readonly Question[]) {
  let answers: DispatchAnswers = {};
  const earlier = (): EarlierAnswer<DispatchAnswers> | undefined => {
    const last = questions.flatMap(({ name, text, limit }) => {
      const answer = dispatchAnswers.lastTo(text, limit);
      return answer ? [[name, answer] as const] : [];
    });
    answers = Object.fromEntries(last);
    return last.length > 0 ? { data: answers, isComplete: last.length === questions.length } : undefined;
  };
  const ask = async (showPart: (part: DispatchAnswers) => void): Promise<DispatchAnswers> => {
    const asked = questions.map(async ({ name, text, limit }) => {
      const answer = await dispatchAnswers.read(reader, text, limit);
      if (answers[name] === answer) return;
      answers = { ...answers, [name]: answer };
      showPart(answers);
    });
    const failed = (await Promise.allSettled(asked)).find(({ status }) => status === "rejected");
    if (failed) throw (failed as PromiseRejectedResult).reason;
    return answers;
  };
  return { ask, earlier };
}
