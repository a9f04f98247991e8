/**
 * Names the sounds by the ids that the shell's player also gets; the type allows just these
 * strings.
 */
export const SoundId = {
  Start: "start",
  Click: "click",
  Send: "send",
  Receive: "receive",
  ReceiveMuted: "receive-muted",
  TimerComplete: "timerComplete",
  TimerEnding: "timerEnding",
  TimerEnds: "timerEnds",
  TimerMin: "timerMin",
  Peaceful: "timerPeaceful",
  Gong: "gong",
  Bell1: "bell1",
  Bell3: "bell3",
} as const;
export type SoundId = (typeof SoundId)[keyof typeof SoundId];
