/**
 * Message descriptors keyed by the kinds of phase; the set's takes a number.
 */
export const phaseTexts = {
  prep: { id: "ring.prep", defaultMessage: "Prep time" },
  set: { id: "workout.set", defaultMessage: "Set {number}" },
  rest: { id: "workout.rest", defaultMessage: "Rest" },
};
