/*
 * Hands a card to the parent through onReady, either one the server already keeps or one typed in
 * here. Unless skipSaved is set, it first asks PaymentsService for the customer, and a usable
 * saved card ends the work before any field is shown. Otherwise a submit turns the card element
 * into a token, creates a customer from that token and passes both on. The stage decides which
 * parts are visible and what the button says, and both paths end in finish.
 */
import { Alert, Button, LinearProgress, TextField } from "@mui/material";
import { type FormEvent, useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { refusalReason } from "../../../core/server/Refusal";
import { useAppContext } from "../../../core/server/useSession";
import { Visit } from "../../../core/server/Visit";
import { Log } from "../../../core/support/Log";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import LoadFailed from "../../../ui/loading/LoadFailed";
import SaveFailed from "../../../ui/notices/SaveFailed";
import {
  type BillingDetails,
  billingFields,
  isGiven,
  rememberBilling,
  rememberedBilling,
} from "./billingFields";
import { PaymentsService } from "./PaymentsService";
import { type CardDetails, savedCard } from "./savedCard";
import { useCardElement } from "./useCardElement";

type CardDetailsFormProps = {
  stripeKey: string;
  /** Asks for another card than the one that the server has. */
  skipSaved: boolean;
  onReady: (details: CardDetails) => void;
};

/**
 * "failed" still shows the fields and leaves the button enabled, so a retry is simply another
 * submit. "confirm" hides the fields and blocks the button while the parent moves on.
 */
type Stage = "loading" | "card" | "checking" | "confirm" | "failed";

const labels: Record<Stage, { id: string; defaultMessage: string }> = {
  loading: { id: "billing.loading-cards", defaultMessage: "Loading cards" },
  card: { id: "button.next", defaultMessage: "Next" },
  checking: { id: "button.next", defaultMessage: "Next" },
  confirm: { id: "button.confirm", defaultMessage: "Confirm" },
  failed: { id: "button.retry", defaultMessage: "Retry" },
};

/** Takes a card, or the one that the member has used before. */
export default function CardDetailsForm({ stripeKey, skipSaved, onReady }: CardDetailsFormProps) {
  const { profile } = useAppContext();
  const { place, form, isValid, error, retry } = useCardElement(stripeKey);
  // Must agree with the effect below: with skipSaved the effect returns at once, so a start in
  // "loading" would never end.
  const [stage, setStage] = useState<Stage>(skipSaved ? "card" : "loading");
  const [billing, setBilling] = useState(rememberedBilling);
  const [message, setMessage] = useState<string>();

  // The effect below depends on finish, so an identity that changed on each render would query the
  // customer again each time.
  const finish = useStableCallback((details: CardDetails) => {
    setStage("confirm");
    onReady(details);
  });
  useEffect(() => {
    if (skipSaved) return;
    let isHere = true;
    // The catch logs and yields undefined, so a failed lookup continues like a missing customer
    // instead of stopping the form with an error.
    PaymentsService.Instance.retrieveCustomer()
      .catch((failure) => void Log.error(failure))
      .then((customer) => {
        const saved = savedCard(customer ?? undefined);
        // After an unmount, or once skipSaved has changed, a late answer must not call onReady and
        // push the parent forward.
        if (!isHere) return;
        if (saved) finish(saved);
        else setStage("card");
      });
    return () => {
      isHere = false;
    };
  }, [skipSaved, finish]);

  const check = async (event: FormEvent) => {
    event.preventDefault();
    if (!form) return;
    const payments = Visit.now().of(PaymentsService.Instance);
    setStage("checking");
    setMessage(undefined);
    try {
      // Stripe reports a refused card in the resolved value and does not throw, which is why this
      // case is handled apart from the catch. Its message is shown to the member as it comes.
      const { token, error: refusal } = await form.stripe.createToken(form.card, { ...billing });
      if (!token) {
        setMessage(refusal?.message);
        setStage("failed");
        return;
      }
      const customer = await payments.createCustomer(profile.email ?? "", token.id);
      // Thrown into the catch below, so an answer without an id ends in "failed" just like a
      // request that broke.
      if (!customer?.id) throw new Error("The new customer has no id");
      finish({ customerId: customer.id, last4: token.card?.last4, tokenId: token.id });
      return;
    } catch (failure) {
      Log.error(failure);
      setMessage(refusalReason(failure));
    }
    // Reached only by way of the catch, because success and a refused card have both returned by
    // now.
    setStage("failed");
  };

  if (error) return <LoadFailed error={error} onRetry={retry} />;
  // The card element counts as work until form exists, so the bar shows and submitting is blocked
  // even in stage "card".
  const isWorking = stage === "loading" || stage === "checking" || !form;
  const isReady = billingFields.every(({ key }) => isGiven(billing, key)) && isValid;
  return (
    <form className="card-form" onSubmit={check}>
      <div ref={place} id="card-elements" className="card-form-place" />
      {isWorking && <LinearProgress />}
      {stage === "loading" && (
        <p>
          <FormattedMessage id="billing.loading" defaultMessage="Loading card details..." />
        </p>
      )}
      {stage !== "loading" && stage !== "confirm" && (
        <BillingForm
          billing={billing}
          disabled={stage === "checking"}
          onChange={(key, text) => {
            rememberBilling(key, text);
            // The update builds on the earlier state, so two fields changed in quick succession,
            // as by autofill, do not overwrite each other.
            setBilling((earlier) => ({ ...earlier, [key]: text }));
          }}
        />
      )}
      {stage === "failed" && (message ? <Alert severity="error">{message}</Alert> : <SaveFailed />)}
      <Button type="submit" variant="contained" disabled={isWorking || !isReady || stage === "confirm"}>
        <FormattedMessage {...labels[stage]} />
      </Button>
    </form>
  );
}

type BillingFormProps = {
  billing: BillingDetails;
  disabled: boolean;
  onChange: (key: keyof BillingDetails, text: string) => void;
};

function BillingForm({ billing, disabled, onChange }: BillingFormProps) {
  const [touched, setTouched] = useState<readonly string[]>([]);
  return billingFields.map(({ key, id, text, autoComplete, ...field }) => (
    <TextField
      key={key}
      className={"isHalf" in field ? "card-form-half" : undefined}
      label={<FormattedMessage id={id} defaultMessage={text} />}
      autoComplete={autoComplete}
      value={billing[key]}
      disabled={disabled}
      error={touched.includes(key) && !isGiven(billing, key)}
      onChange={({ target }) => {
        // A key is added at each change, and duplicates do no harm because only includes reads the
        // list. A field turns red once it has been edited and its value no longer counts as given,
        // not while it is still untouched.
        setTouched([...touched, key]);
        onChange(key, target.value);
      }}
    />
  ));
}
