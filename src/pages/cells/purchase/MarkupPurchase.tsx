import { Button } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { AppStoreProducts, type StoreProduct } from "./AppStoreProducts";
import type { CompletionOptions } from "./CompleteActionButton";
import PurchaseComplete from "./PurchaseComplete";
import { type PurchaseOptions, usePurchases } from "./PurchaseJournal";
import PurchaseUnderWay from "./PurchaseUnderWay";
import { purchaseFailed } from "./purchaseTexts";
import { StorePurchaseFlow, type StorePurchaseState } from "./StorePurchaseFlow";
import "./purchase.css";

type StorePurchaseSettings = {
  products?: StoreProduct[];
  options?: CompletionOptions & PurchaseOptions & { welcome?: string };
};

/** Adds funds to an account through the phone's store. */
export default function MarkupPurchase(props: CellProps<StorePurchaseSettings>) {
  const store = AppStoreProducts.Instance;
  if (store) return <StoreCell {...props} store={store} />;
  return (
    <CellCard cell={props.cell} className="purchase-cell">
      <p>
        <FormattedMessage
          id="markup.phone-purchase"
          defaultMessage="You can buy this in the app on your phone."
        />
      </p>
    </CellCard>
  );
}

function StoreCell({ cell, store }: CellProps<StorePurchaseSettings> & { store: AppStoreProducts }) {
  const { options = {} } = cell;
  const [state, setState] = useState<StorePurchaseState>("products");
  const [flow] = useState(() => new StorePurchaseFlow(setState));
  const [products, setProducts] = useState(() => cell.products ?? []);
  const [selected, setSelected] = useState<StoreProduct>();
  const underWay = usePurchases().findLast(
    (purchase) => products.some(({ id }) => id === purchase.productId) && store.isUnderWay(purchase),
  );
  const isChoosing = state === "products" || state === "ready";

  const first = useRef(products);
  useEffect(
    () =>
      store.register(flow, first.current, () =>
        setProducts((known) => known.map((product) => ({ ...product, store: store.getProduct(product.id) }))),
      ),
    [flow, store],
  );

  return (
    <CellCard cell={cell} className="purchase-cell">
      {(state === "pending" || (isChoosing && underWay)) && (
        <PurchaseUnderWay isPaid={Boolean(underWay?.paidAt)} />
      )}
      {isChoosing && (
        <>
          {options.welcome && <p>{options.welcome}</p>}
          {products.map((product) => (
            <Button
              key={product.id}
              fullWidth
              variant="outlined"
              // Nobody pays again while their money can't be credited.
              disabled={state !== "ready" || Boolean(underWay?.paidAt)}
              onClick={() => {
                setSelected(product);
                flow.fire("select");
              }}
            >
              {product.store?.title || product.label}
            </Button>
          ))}
        </>
      )}
      {state === "selected" && selected && (
        <Offer
          product={selected}
          onPurchase={() => store.makePurchase(selected, options, flow)}
          onCancel={() => {
            setSelected(undefined);
            flow.fire("cancel");
          }}
        />
      )}
      {state === "approved" && <PurchaseComplete options={options} />}
      {state === "failed" && (
        <>
          <p role="alert">
            <FormattedMessage {...purchaseFailed} />
          </p>
          <Button
            variant="outlined"
            onClick={() => {
              flow.fire("select");
              if (selected) store.makePurchase(selected, options, flow);
            }}
          >
            <FormattedMessage id="button.try-again" defaultMessage="Try again" />
          </Button>
        </>
      )}
    </CellCard>
  );
}

type OfferProps = { product: StoreProduct; onPurchase: () => void; onCancel: () => void };

function Offer({ product, onPurchase, onCancel }: OfferProps) {
  const { label, description, store } = product;
  return (
    <>
      <h3>
        <FormattedMessage id="markup.purchase-item" defaultMessage="Purchase {label}" values={{ label }} />
      </h3>
      <p>{description}</p>
      <p>
        <FormattedMessage
          id="markup.total-price"
          defaultMessage="Total purchase {price}"
          values={{ price: store?.price ?? "" }}
        />
      </p>
      <div className="purchase-buttons">
        <Button variant="contained" onClick={onPurchase}>
          <FormattedMessage id="button.purchase" defaultMessage="Purchase" />
        </Button>
        <Button onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
      </div>
    </>
  );
}
