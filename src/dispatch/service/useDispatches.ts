import type { Latest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../record/Dispatch";
import { type DispatchQuestion, useDispatchAnswers } from "./useDispatchAnswers";

/** The dispatches that a question selects, loaded as by `useLatest` and kept current while dispatches change. */
export function useDispatches(
  question: DispatchQuestion,
  options?: { keep?: boolean },
): Latest<readonly Dispatch[]> {
  const { data, ...latest } = useDispatchAnswers({ it: question }, options);
  return { ...latest, data: data?.it?.dispatches };
}
