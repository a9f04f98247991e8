import { StateMachine, type Step, type Transition } from "../../core/support/state/StateMachine";

export const CallState = {
  Idle: "idle",
  Connecting: "connecting",
  /** Handed to the network: ringing, or answered. */
  Connected: "connected",
  Error: "error",
  Disconnecting: "disconnecting",
} as const;
export type CallState = (typeof CallState)[keyof typeof CallState];

type CallTransition = "connect" | "connected" | "failed" | "hangup" | "disconnect";

const { Idle, Connecting, Connected, Error: Failed, Disconnecting } = CallState;

const transitions: readonly Transition<CallState, CallTransition>[] = [
  { name: "connect", from: Idle, to: Connecting },
  { name: "connected", from: Connecting, to: Connected },
  { name: "failed", from: [Disconnecting, Connecting, Connected], to: Failed },
  { name: "hangup", from: [Connecting, Connected], to: Disconnecting },
  { name: "disconnect", from: [Disconnecting, Connecting, Connected, Failed], to: Idle },
];

export class CallStateMachine {
  /** Its `fire` answers false where the state doesn't allow a transition; what fired it then goes no further. */
  readonly do: StateMachine<CallState, CallTransition>;

  constructor(onTransition?: (step: Step<CallState, CallTransition>) => void) {
    this.do = new StateMachine({ initial: Idle, transitions, onTransition });
  }
}
