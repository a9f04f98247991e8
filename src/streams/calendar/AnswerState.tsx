import type { Latest } from "../../core/support/state/useLatest";
import ActivityBar from "../../ui/loading/ActivityBar";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import "./answer.css";

/** Says over the days of a screen that their dispatches are late, or that some are missing. */
export default function AnswerState(state: Omit<Latest<unknown>, "data" | "error">) {
  return (
    <div className="answer-state">
      <ActivityBar active={state.loading && !state.isComplete} />
      <IncompleteNote {...state} />
    </div>
  );
}
