import { Button } from "@mui/material";
import { Component, type ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../core/support/Log";
import FaIcon from "../icons/FaIcon";

type PartBoundaryProps = {
  /** What people call the part: a field's label, a card's title. A message id, or plain words. */
  name?: string;
  /** What the part draws: its schema, its record. A part that failed is drawn again when that changes. */
  of?: unknown;
  /** A way on, beside "Try again". */
  action?: ReactNode;
  children: ReactNode;
};
type State = { hasFailed: boolean; of?: unknown };

/** A part that fails while it is drawn says so in its place, and all around it goes on working. */
export default class PartBoundary extends Component<PartBoundaryProps, State> {
  state: State = { hasFailed: false, of: this.props.of };

  static getDerivedStateFromError(): Partial<State> {
    return { hasFailed: true };
  }

  static getDerivedStateFromProps({ of }: PartBoundaryProps, state: State): State | null {
    return Object.is(of, state.of) ? null : { hasFailed: false, of };
  }

  componentDidCatch(failure: unknown) {
    Log.error(`${this.props.name ?? "A part"} can't be shown: ${Log.text(failure)}`);
  }

  render() {
    const { name, action, children } = this.props;
    if (!this.state.hasFailed) return children;
    return (
      <div role="alert" className="part-failed">
        <FaIcon icon="exclamation-circle" className="part-failed-icon" />
        <p>
          {name && (
            <strong>
              <FormattedMessage id={name} />
            </strong>
          )}
          <FormattedMessage id="part.failed" defaultMessage="This can't be shown right now." />
        </p>
        <Button size="small" onClick={() => this.setState({ hasFailed: false })}>
          <FormattedMessage id="button.try-again" defaultMessage="Try again" />
        </Button>
        {action}
      </div>
    );
  }
}
