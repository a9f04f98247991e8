import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchAnswer } from "./dispatchAnswers";
import { LocalDispatches } from "./LocalDispatches";
import { selectsNew } from "./selectsNew";

const latest = new WeakMap<DispatchAnswer, DispatchAnswer>();

/** The answer with what was written and without what was deleted here since. The same one as long as that is the same. */
export function withWrittenHere(answer: DispatchAnswer): DispatchAnswer {
  const kept = LocalDispatchFlags.skipDeleted(answer.dispatches);
  const dispatches = withNew(LocalDispatches.currentList(kept), answer);
  const last = latest.get(answer) ?? answer;
  if (isSame(dispatches, last.dispatches)) return last;
  const next = { ...answer, dispatches };
  latest.set(answer, next);
  return next;
}

type Asked = Pick<DispatchAnswer, "query" | "readAt" | "startDate" | "endDate" | "isWhole"> & {
  people?: readonly string[];
};

const isNewestFirst = (query: string) => /\bdesc\b/i.test(query) || !/\bfrom\b/i.test(query);
const isByDay = (query: string) => !/\b(?:asc|desc) +(?:created|updated)\b/i.test(query);

/**
 * Whether something that was written here belongs to a list. What is older than its last entry may stand on the next
 * page, or behind its limit.
 */
export function belongsTo(list: readonly Dispatch[], asked: Asked): (dispatch: Dispatch) => boolean {
  const { query, isWhole } = asked;
  const last = !isWhole && isNewestFirst(query) && isByDay(query) ? list.at(-1)?.when : undefined;
  return (dispatch) =>
    (!last || dispatch.when >= last) && selectsNew({ ...asked, dispatches: list }, dispatch);
}

/** The list with those in their place that the question selects and its answer lacks. */
export function withNew(list: readonly Dispatch[], asked: Asked): readonly Dispatch[] {
  const belongs = belongsTo(list, asked);
  const missing = LocalDispatches.missingSince(asked.readAt, list, "each", belongs);
  const own = LocalDispatchFlags.skipDeleted(missing).filter(belongs);
  if (own.length === 0) return list;
  const all = [...list];
  const isNewest = isNewestFirst(asked.query);
  for (const dispatch of own.toReversed()) {
    const isBeside = ({ when }: Dispatch) => !when || !isByDay(asked.query) || when <= dispatch.when;
    const place = isNewest ? all.findIndex(isBeside) : all.findLastIndex(isBeside) + 1;
    all.splice(place < 0 ? all.length : place, 0, dispatch);
  }
  return all;
}

const isSame = (one: readonly Dispatch[], other: readonly Dispatch[]) =>
  one === other || (one.length === other.length && one.every((dispatch, at) => dispatch === other[at]));
