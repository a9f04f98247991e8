import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchAnswer } from "./dispatchAnswers";
import { LocalDispatches } from "./LocalDispatches";
import { withoutPlans } from "./lastYear";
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

export const selectedBy = (asked: Asked, dispatches: readonly Dispatch[]) => (dispatch: Dispatch) =>
  selectsNew({ ...asked, dispatches }, dispatch) && withoutPlans(asked.query, [dispatch]).length > 0;

/** The list with those in their place that the question selects and its answer lacks. */
export function withNew(list: readonly Dispatch[], asked: Asked): readonly Dispatch[] {
  const selects = selectedBy(asked, list);
  const missing = LocalDispatches.missingSince(asked.readAt, list, "each", selects);
  const own = LocalDispatchFlags.skipDeleted(missing).filter(selects);
  if (own.length === 0) return list;
  const isNewestFirst = /\bdesc\b/i.test(asked.query) || !/\bfrom\b/i.test(asked.query);
  return isNewestFirst ? [...own, ...list] : [...list, ...own.reverse()];
}

const isSame = (one: readonly Dispatch[], other: readonly Dispatch[]) =>
  one === other || (one.length === other.length && one.every((dispatch, at) => dispatch === other[at]));
