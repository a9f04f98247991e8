/**
 * Colours that TimedTaskTimer picks by kind of stage and running state.
 */
export const TimerColor = {
  ActiveRunning: "#2C9FC7",
  ActivePaused: "#77B2C7",
  ActiveTrail: "#787878",
  RestRunning: "#222",
  RestPaused: "#bbb",
  RestTrail: "#d6d6d6",
} as const;
