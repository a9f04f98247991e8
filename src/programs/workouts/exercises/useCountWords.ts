import { useIntl } from "react-intl";

const words: Record<string, { id: string; defaultMessage: string } | undefined> = {
  REP: { id: "workout.count.rep", defaultMessage: "REP" },
  REPS: { id: "workout.count.reps", defaultMessage: "REPS" },
  "REPETITIONS WEIGHT": { id: "workout.count.reps-weight", defaultMessage: "REPETITIONS WEIGHT" },
  MIN: { id: "workout.count.min", defaultMessage: "MIN" },
  MINS: { id: "workout.count.mins", defaultMessage: "MINS" },
  SECS: { id: "workout.count.secs", defaultMessage: "SECS" },
  KILOMETERS: { id: "workout.count.kilometers", defaultMessage: "KILOMETERS" },
  JUMPS: { id: "workout.count.jumps", defaultMessage: "JUMPS" },
  BREATHS: { id: "workout.count.breaths", defaultMessage: "BREATHS" },
  STEPS: { id: "workout.count.steps", defaultMessage: "STEPS" },
  FAILURE: { id: "workout.count.failure", defaultMessage: "FAILURE" },
  "DEEP BURN": { id: "workout.count.deep-burn", defaultMessage: "DEEP BURN" },
};

/** Says what is counted in the member's language. Figures, and words of the organisation's own, stay. */
export function useCountWords(): (text: string) => string {
  const { formatMessage } = useIntl();
  return (text) => (words[text] ? formatMessage(words[text]) : text);
}
