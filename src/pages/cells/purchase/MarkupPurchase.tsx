import { Button } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import LoadingSpinner from "../../../ui/components/LoadingSpinner";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { AppStoreProducts, type StoreOptions, type StoreProduct } from "./AppStoreProducts";
import type { CompletionOptions } from "./CompleteActionButton";
import PurchaseComplete from "./PurchaseComplete";
import { StorePurchaseFlow, type StorePurchaseState } from "./StorePurchaseFlow";
import "./purchase.css";

export type StorePurchaseSettings = {
  products?: StoreProduct[];
  options?: CompletionOptions & StoreOptions & { welcome?: string };
};

/** Adds funds to an account through the phone's store. */
export default function MarkupPurchase({ cell }: CellProps<StorePurchaseSettings>) {
  const { options = {} } = cell;
  const [state, setState] = useState<StorePurchaseState>("products");
  const [flow] = useState(() => new StorePurchaseFlow(setState));
  const [products, setProducts] = useState(() => cell.products ?? []);
  const [selected, setSelected] = useState<StoreProduct>();

  const first = useRef({ options, products });
  useEffect(() => {
    const store = AppStoreProducts.Instance;
    return store.register(flow, first.current.options, first.current.products, () =>
      setProducts((known) => known.map((product) => ({ ...product, store: store.getProduct(product.id) }))),
    );
  }, [flow]);

  return (
    <CellCard cell={cell} className="purchase-cell">
      {(state === "products" || state === "ready") && (
        <>
          {options.welcome && <p>{options.welcome}</p>}
          {products.map((product) => (
            <Button
              key={product.id}
              fullWidth
              variant="outlined"
              disabled={state !== "ready"}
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
          onPurchase={() => AppStoreProducts.Instance.makePurchase(selected, flow)}
          onCancel={() => {
            setSelected(undefined);
            flow.fire("cancel");
          }}
        />
      )}
      {state === "pending" && (
        <>
          <LoadingSpinner />
          <p role="status">
            <FormattedMessage id="markup.making-purchase" defaultMessage="Making purchase..." />
          </p>
        </>
      )}
      {state === "approved" && <PurchaseComplete options={options} />}
      {state === "failed" && (
        <>
          <p role="alert">
            <FormattedMessage id="markup.error-purchase" defaultMessage="Error making purchase" />
          </p>
          <Button
            variant="outlined"
            onClick={() => {
              flow.fire("select");
              if (selected) AppStoreProducts.Instance.makePurchase(selected, flow);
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
