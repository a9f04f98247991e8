/** What a tap on a ring does that goes by the clock. */
export const tapTexts = {
  start: { id: "ring.start", defaultMessage: "Tap to start" },
  pause: { id: "ring.pause", defaultMessage: "Pause" },
};
