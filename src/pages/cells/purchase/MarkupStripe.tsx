/*
 * Sells products by card within one cell: choose a product, supply a card, confirm the charge.
 * CardPurchaseFlow decides which steps are allowed and mirrors its state into React, which picks
 * the screen, while the product and card are kept beside it. The charge goes through chargeCard,
 * whose outcome leads to completion or back to payment. A charge still open replaces both the
 * product list and the payment screen, so no other can be started there until it has ended.
 */
import { Alert, Button, LinearProgress } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { notices } from "../../../ui/notices/notices";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { hasPrice } from "../faultySetting";
import CardDetailsForm from "./CardDetailsForm";
import { CardPurchaseFlow, type CardPurchaseState } from "./CardPurchaseFlow";
import type { CompletionOptions } from "./CompleteActionButton";
import { type CardProduct, chargeCard, useOpenCharge } from "./chargeCard";
import Price from "./Price";
import ProductButton from "./ProductButton";
import PurchaseComplete from "./PurchaseComplete";
import { PurchaseJournal, type PurchaseOptions } from "./PurchaseJournal";
import PurchaseUnderWay from "./PurchaseUnderWay";
import { purchaseComplete, purchaseFailed, purchaseUnknown } from "./purchaseTexts";
import type { CardDetails } from "./savedCard";
import "./purchase.css";

type CardPurchaseSettings = {
  products?: CardProduct[];
  options?: CompletionOptions & PurchaseOptions & { stripeKey?: string };
};

/**
 * Keyed by the outcomes of chargeCard. These texts serve as notices when the cell is gone before
 * the answer arrives.
 */
const outcomes = { charged: purchaseComplete, refused: purchaseFailed, unknown: purchaseUnknown };

/** Adds funds to an account by card. */
export default function MarkupStripe({ cell }: CellProps<CardPurchaseSettings>) {
  const { products = [], options = {} } = cell;
  const [state, setState] = useState<CardPurchaseState>("products");
  // Created once for the life of the cell. A new machine on each render would start again at
  // "products" and lose its place.
  const [flow] = useState(() => new CardPurchaseFlow(setState));
  const [product, setProduct] = useState<CardProduct>();
  const [card, setCard] = useState<CardDetails>();
  // Stays true once set. Otherwise CardDetailsForm would find the saved card again after
  // "Different card" and jump straight back to payment.
  const [isOther, setOther] = useState(false);
  const [isRefused, setRefused] = useState(false);
  const open = useOpenCharge();
  // A ref and not state, because buy reads it after an await and needs the value of that moment,
  // not the one from its own render.
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const buy = async () => {
    // The flow lets only the first of two taps through.
    if (!product || !card || !flow.fire("purchase")) return;
    setRefused(false);
    // Noted before the await, so that the outcome is not announced to another user who has signed
    // in meanwhile.
    const buyer = AppContext.userId;
    const outcome = await chargeCard(product, options, card);
    // While the cell is shown its own screens report the outcome, so the notice is only for a
    // buyer who has moved on.
    if (!isShown.current && AppContext.userId === buyer) notices.show(outcomes[outcome]);
    setRefused(outcome === "refused");
    // "unknown" also returns to "payment" but is not marked as refused. The open charge then
    // covers that screen with its warning, so the buyer is not invited to pay again at once.
    flow.fire(outcome === "charged" ? "complete" : "failedPurchase");
  };

  // "confirm" is left out because this cell's own charge is open at that point and its progress
  // bar must stay visible. In "enterCard" nothing is charged yet, and the check applies again on
  // reaching "payment".
  if (open && (state === "products" || state === "payment")) {
    return (
      <CellCard cell={cell} className="purchase-cell">
        {open.isLost ? (
          <>
            <Alert severity="warning">
              <strong>
                <bdi>{open.label}</bdi>
              </strong>
              <p>
                <FormattedMessage {...purchaseUnknown} />
              </p>
            </Alert>
            <Button variant="outlined" onClick={() => PurchaseJournal.Instance.end(open.id)}>
              <FormattedMessage id="button.ok" defaultMessage="OK" />
            </Button>
          </>
        ) : (
          <PurchaseUnderWay />
        )}
      </CellCard>
    );
  }
  return (
    <CellCard cell={cell} className="purchase-cell">
      {state === "products" &&
        products.filter(hasPrice).map((offered, index) => (
          <ProductButton
            key={index}
            label={offered.label}
            price={<Price amount={offered.amount} currency={options.currency} />}
            onClick={() => {
              setProduct(offered);
              flow.fire("select");
            }}
          />
        ))}
      {state === "enterCard" && (
        <>
          <p>
            <bdi>{product?.label}</bdi>
          </p>
          <CardDetailsForm
            stripeKey={options.stripeKey ?? ""}
            skipSaved={isOther}
            onReady={(details) => {
              // The card is stored along with the step to "payment", because that screen shows its
              // last four digits and buy refuses to run without it.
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
              values={{ label: <Price amount={product?.amount} currency={options.currency} /> }}
            />
          </h3>
          <p>
            <bdi>{product?.label}</bdi>
          </p>
          <p>
            <FormattedMessage
              id="markup.last-4-digit"
              defaultMessage="Last 4 of your credit card {label}"
              values={{ label: card?.last4 }}
            />
          </p>
          {isRefused && (
            <Alert severity="error">
              <FormattedMessage {...purchaseFailed} />
            </Alert>
          )}
          {state === "confirm" && <LinearProgress />}
          <div className="purchase-buttons">
            <Button variant="contained" disabled={state === "confirm"} onClick={buy}>
              <FormattedMessage id="button.purchase" defaultMessage="Purchase" />
            </Button>
            <Button
              disabled={state === "confirm"}
              onClick={() => {
                setOther(true);
                // The refusal belonged to the card being given up and must not greet the next one.
                setRefused(false);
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
