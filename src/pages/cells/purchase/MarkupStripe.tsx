import { Alert, Button, LinearProgress } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../../core/server/useSession";
import { Log } from "../../../core/support/Log";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import CardDetailsForm from "./CardDetailsForm";
import { CardPurchaseFlow, type CardPurchaseState } from "./CardPurchaseFlow";
import type { CompletionOptions } from "./CompleteActionButton";
import { PaymentsService } from "./PaymentsService";
import PurchaseComplete from "./PurchaseComplete";
import type { CardDetails } from "./savedCard";
import "./purchase.css";

export type CardProduct = { label?: string; amount?: number | string };

export type CardPurchaseSettings = {
  products?: CardProduct[];
  options?: CompletionOptions & {
    stripeKey?: string;
    currency?: string;
    account?: string;
    billing?: string;
    tracker?: string;
  };
};

/** "unknown": no answer came, so the card may have been charged. */
type Failure = "refused" | "unknown";

/** Adds funds to an account by card. */
export default function MarkupStripe({ cell }: CellProps<CardPurchaseSettings>) {
  const { profile } = useAppContext();
  const { products = [], options = {} } = cell;
  const [state, setState] = useState<CardPurchaseState>("products");
  const [flow] = useState(() => new CardPurchaseFlow(setState));
  const [product, setProduct] = useState<CardProduct>();
  const [card, setCard] = useState<CardDetails>();
  const [isOther, setOther] = useState(false);
  const [failure, setFailure] = useState<Failure>();

  const buy = async () => {
    // The flow lets only the first of two taps through.
    if (!product || !card || !flow.fire("purchase")) return;
    setFailure(undefined);
    const { account = "", currency: ccy = "", billing = "", tracker = "" } = options;
    try {
      const reply = await PaymentsService.Instance.confirmPurchase({
        ...{ account, ccy, billing, tracker },
        ...{ tokenId: card.tokenId, customerId: card.customerId },
        amount: Number(product.amount),
        body: "Add funds",
        email: profile.email ?? "",
      });
      if (reply?.status === "ok") flow.fire("complete");
      else fail("refused");
    } catch (error) {
      Log.error(error);
      fail("unknown");
    }
  };
  const fail = (reason: Failure) => {
    setFailure(reason);
    flow.fire("failedPurchase");
  };

  return (
    <CellCard cell={cell} className="purchase-cell">
      {state === "products" &&
        products.map((offered) => (
          <Button
            key={offered.label}
            fullWidth
            variant="outlined"
            onClick={() => {
              setProduct(offered);
              flow.fire("select");
            }}
          >
            {offered.label}
          </Button>
        ))}
      {state === "enterCard" && (
        <>
          <p>{product?.label}</p>
          <CardDetailsForm
            stripeKey={options.stripeKey ?? ""}
            skipSaved={isOther}
            onReady={(details) => {
              setCard(details);
              flow.fire("enter");
            }}
          />
        </>
      )}
      {(state === "payment" || state === "confirm") && (
        <>
          <h3>
            <FormattedMessage
              id="markup.card-charge"
              defaultMessage="Your card will be charged {label}"
              values={{ label: product?.label }}
            />
          </h3>
          <p>
            <FormattedMessage
              id="markup.last-4-digit"
              defaultMessage="Last 4 of your credit card {label}"
              values={{ label: card?.last4 }}
            />
          </p>
          {failure && <PurchaseFailed reason={failure} />}
          {state === "confirm" && <LinearProgress />}
          <div className="purchase-buttons">
            <Button variant="contained" disabled={state === "confirm"} onClick={buy}>
              <FormattedMessage id="button.purchase" defaultMessage="Purchase" />
            </Button>
            <Button
              disabled={state === "confirm"}
              onClick={() => {
                setOther(true);
                setFailure(undefined);
                flow.fire("reset");
              }}
            >
              <FormattedMessage id="button.different-card" defaultMessage="Different card" />
            </Button>
          </div>
        </>
      )}
      {state === "complete" && <PurchaseComplete options={options} />}
    </CellCard>
  );
}

function PurchaseFailed({ reason }: { reason: Failure }) {
  return (
    <Alert severity={reason === "refused" ? "error" : "warning"}>
      {reason === "refused" ? (
        <FormattedMessage id="markup.error-purchase" defaultMessage="Error making purchase" />
      ) : (
        <FormattedMessage
          id="markup.unknown-purchase"
          defaultMessage="No answer came, so your card may have been charged. Look at your account before you try again."
        />
      )}
    </Alert>
  );
}
