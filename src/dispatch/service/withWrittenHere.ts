import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchAnswer } from "./dispatchAnswers";
import { LocalDispatches } from "./LocalDispatches";
import { selectsNew } from "./selectsNew";

const latest = new WeakMap<DispatchAnswer, DispatchAnswer>();

/** The answer with what was written on this device since. The same one as long as that is the same. */
export function withWrittenHere(answer: DispatchAnswer): DispatchAnswer {
  const dispatches = withNew(LocalDispatches.currentList(answer.dispatches), answer);
  const last = latest.get(answer) ?? answer;
  if (isSame(dispatches, last.dispatches)) return last;
  const next = { ...answer, dispatches };
  latest.set(answer, next);
  return next;
}

type Asked = Pick<DispatchAnswer, "query" | "readAt" | "startDate" | "endDate">;

/** The list with those in their place that the question selects and its answer lacks. */
export function withNew(list: readonly Dispatch[], asked: Asked): readonly Dispatch[] {
  const missing = LocalDispatches.missingSince(asked.readAt, list, "each");
  const question = { ...asked, dispatches: list };
  const own = LocalDispatchFlags.skipDeleted(missing).filter((dispatch) => selectsNew(question, dispatch));
  if (own.length === 0) return list;
  const isNewestFirst = /\bdesc\b/i.test(asked.query) || !/\bfrom\b/i.test(asked.query);
  return isNewestFirst ? [...own, ...list] : [...list, ...own.reverse()];
}

const isSame = (one: readonly Dispatch[], other: readonly Dispatch[]) =>
  one === other || (one.length === other.length && one.every((dispatch, at) => dispatch === other[at]));
