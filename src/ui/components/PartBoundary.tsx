import { Component, type ReactNode } from "react";
import { Log } from "../../core/support/Log";
import LoadFailed from "./LoadFailed";

type Props = { children: ReactNode };
type State = { hasFailed: boolean };

/** A part that fails while it is drawn says so in its place, and the rest of the screen goes on working. */
export default class PartBoundary extends Component<Props, State> {
  state: State = { hasFailed: false };

  static getDerivedStateFromError(): State {
    return { hasFailed: true };
  }

  componentDidCatch(failure: unknown) {
    Log.error(failure instanceof Error ? `${failure}` : failure);
  }

  render() {
    if (!this.state.hasFailed) return this.props.children;
    return <LoadFailed onRetry={() => this.setState({ hasFailed: false })} />;
  }
}
