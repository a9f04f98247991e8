export interface Transition<State extends string, Name extends string> {
  name: Name;
  /** "*" allows every state. */
  from: State | "*" | readonly (State | "*")[];
  to: State;
}

export interface Step<State extends string, Name extends string> {
  name: Name;
  from: State;
  to: State;
}

interface Options<State extends string, Name extends string> {
  initial: State;
  /** The first row that fits the name and the current state counts. */
  transitions: readonly Transition<State, Name>[];
  /** Runs after the state has changed, so it may fire the next transition itself. */
  onTransition?: (step: Step<State, Name>) => void;
}

export class StateMachine<State extends string, Name extends string> {
  private current: State;

  constructor(private readonly options: Options<State, Name>) {
    this.current = options.initial;
  }

  get state(): State {
    return this.current;
  }

  is(state: State): boolean {
    return this.current === state;
  }

  can(name: Name): boolean {
    return this.find(name) !== undefined;
  }

  /** Answers false, and changes nothing, when the current state doesn't allow the transition. */
  fire(name: Name): boolean {
    const transition = this.find(name);
    if (!transition) return false;
    const from = this.current;
    this.current = transition.to;
    this.options.onTransition?.({ name, from, to: transition.to });
    return true;
  }

  private find(name: Name) {
    return this.options.transitions.find(
      (row) => row.name === name && [row.from].flat().some((from) => from === "*" || from === this.current),
    );
  }
}
