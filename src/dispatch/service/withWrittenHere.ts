import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchAnswer } from "./dispatchAnswers";
import { LocalDispatches } from "./LocalDispatches";
import { isByDay, isNewestFirst, selectsNew } from "./selectsNew";

const latest = new WeakMap<DispatchAnswer, DispatchAnswer>();

/** The answer with what was written and without what was deleted here since. The same one as long as that is the same. */
export function withWrittenHere(answer: DispatchAnswer): DispatchAnswer {
  const kept = LocalDispatchFlags.skipDeleted(answer.dispatches);
  const current = LocalDispatches.currentList(kept);
  const dispatches = withNew({
    ...answer,
    dispatches: current === kept ? kept : withoutMoved(answer, current),
  });
  const last = latest.get(answer) ?? answer;
  if (isSame(dispatches, last.dispatches)) return last;
  const next = { ...answer, dispatches };
  latest.set(answer, next);
  return next;
}

/** Without what has another day by now that the question surely leaves out: it stands in the list of that day. */
function withoutMoved(answer: DispatchAnswer, current: readonly Dispatch[]): readonly Dispatch[] {
  const days = new Map(answer.dispatches.map(({ id, when }) => [id, when]));
  // What was moved behind the end of a limited list stays: nobody knows yet what takes its place.
  const selects = selectsNew({ ...answer, isWhole: true });
  return current.filter((dispatch) => dispatch.when === days.get(dispatch.id) || selects(dispatch) !== "no");
}

/** The list of an answer, with those in their place that its question selects and it lacks. */
export function withNew(answer: DispatchAnswer): readonly Dispatch[] {
  const { query, dispatches } = answer;
  const selects = selectsNew(answer);
  const missing = LocalDispatches.missingIn(answer, (dispatch) => selects(dispatch) === "yes");
  if (missing.length === 0) return dispatches;
  const all = [...dispatches];
  const isNewest = isNewestFirst(query);
  for (const dispatch of missing.toReversed()) {
    const isBeside = ({ when }: Dispatch) => !when || !isByDay(query) || when <= dispatch.when;
    const place = isNewest ? all.findIndex(isBeside) : all.findLastIndex(isBeside) + 1;
    all.splice(place < 0 ? all.length : place, 0, dispatch);
  }
  return all;
}

const isSame = (one: readonly Dispatch[], other: readonly Dispatch[]) =>
  one === other || (one.length === other.length && one.every((dispatch, at) => dispatch === other[at]));
