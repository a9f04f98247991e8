/*
 * Shows one of three views, tested in this order: the caller id from the profile, the answer to a
 * request just made, or the offer to use the member's mobile. Pressing the button sends the mobile
 * to CallerIdService, and the code that comes back is kept only in this component's state. A
 * failure leaves the offer in place, so the button serves for another try.
 */
import { Alert, Button, LinearProgress } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Refusal } from "../../../core/server/Refusal";
import { useAppContext } from "../../../core/server/useSession";
import { Log } from "../../../core/support/Log";
import SaveFailed from "../../../ui/notices/SaveFailed";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { CallerIdService } from "./CallerIdService";
import CompleteActionButton, { type CompletionOptions } from "./CompleteActionButton";
import "./purchase.css";

/**
 * Derived from the service method, so a change to the fields its mutation selects shows up here as
 * a type error.
 */
type Answer = Awaited<ReturnType<CallerIdService["setCallerId"]>>;
type CallerIdSettings = { options?: CompletionOptions };

/** Shows the member's caller id, or makes their mobile the caller id. */
export default function MarkupCallerId({ cell }: CellProps<CallerIdSettings>) {
  // The profile wins over a local answer: as soon as it carries a caller id, the code and its
  // instructions disappear.
  const { callerId, mobile } = useAppContext().profile;
  const [pending, setPending] = useState(false);
  const [failure, setFailure] = useState<Error>();
  const [result, setResult] = useState<Answer>();

  const request = async () => {
    setPending(true);
    // Takes away the error of the last try, which would otherwise stand beside the progress bar of
    // the new one.
    setFailure(undefined);
    try {
      setResult(await CallerIdService.Instance.setCallerId(mobile ?? ""));
    } catch (reason) {
      Log.error(reason);
      // The view tells the kinds apart: a Refusal shows its own reason, anything else the general
      // notice.
      setFailure(reason as Error);
    }
    // Runs after success and failure alike, because the catch does not throw again.
    setPending(false);
  };

  return (
    <CellCard cell={cell} className="purchase-cell">
      {callerId ? (
        <>
          <p>
            <FormattedMessage
              id="markup.callerId"
              defaultMessage="Your Caller Id is {callerId}"
              values={{ callerId: <bdi dir="ltr">{callerId}</bdi> }}
            />
          </p>
          <CompleteActionButton options={cell.options} label="OK" />
        </>
      ) : result ? (
        <CallerIdAnswer answer={result} />
      ) : (
        <>
          {pending && <LinearProgress />}
          <p>
            <FormattedMessage
              id="markup.pending-callerId"
              defaultMessage="You have not yet set up your Caller Id. {pending}"
              values={{ pending: "" }}
            />
          </p>
          <p>
            <FormattedMessage
              id="markup.profile-mobile"
              defaultMessage="You can set your mobile of {mobile} as your caller id. It costs nothing to set."
              values={{ mobile: <bdi dir="ltr">{mobile}</bdi> }}
            />
          </p>
          {failure instanceof Refusal ? (
            <Alert severity="error">
              <FormattedMessage id="markup.error" defaultMessage="There was an error." /> {failure.reason}
            </Alert>
          ) : (
            failure && <SaveFailed />
          )}
          <Button variant="contained" disabled={pending} onClick={request}>
            <FormattedMessage id="markup.set-callerId" defaultMessage="Set Caller Id" />
          </Button>
        </>
      )}
    </CellCard>
  );
}

function CallerIdAnswer({ answer }: { answer: NonNullable<Answer> }) {
  // The bar has no end of its own. It shows that a call is still to come and goes when the profile
  // gains a caller id or the cell is left.
  return (
    <div role="status">
      <LinearProgress />
      <p>
        <FormattedMessage
          id="markup.receive-call"
          defaultMessage="You will receive a call to your mobile in about one minute."
        />
      </p>
      <p>
        <FormattedMessage
          id="markup.enter-code"
          defaultMessage="Please enter the following code when prompted."
        />
      </p>
      <p className="caller-id-code">{answer.code}</p>
    </div>
  );
}
