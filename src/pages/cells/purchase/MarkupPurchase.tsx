/*
 * Sells products through the phone's store and follows the orders in PurchaseJournal. When the
 * shell is ready, MarkupPurchase shows either StoreCell or, where there is no store, a hint to use
 * the phone. StoreCell leads from the product list to an Offer, places the order and returns to
 * the list until the purchase is credited, which brings up the completion screen. Blockers worked
 * out from the journal on each render decide which products can be chosen.
 */
import { Alert, Button } from "@mui/material";
import { use, useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { shellReady } from "../../../core/device/shellReady";
import { useMinute } from "../../../core/support/dates/useMinute";
import { useStore } from "../../../core/support/state/Store";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { isInStore } from "../faultySetting";
import { AppStoreProducts, type StoreProduct } from "./AppStoreProducts";
import type { CompletionOptions } from "./CompleteActionButton";
import ProductButton from "./ProductButton";
import PurchaseComplete from "./PurchaseComplete";
import { type Purchase, PurchaseJournal, type PurchaseOptions, placeOf } from "./PurchaseJournal";
import { blocker, isNews, isSamePlace, openOrder } from "./purchaseSteps";
import { purchaseBlocked, purchaseTwice } from "./purchaseTexts";
import StorePurchaseNews from "./StorePurchaseNews";
import "./purchase.css";

type StorePurchaseSettings = {
  products?: StoreProduct[];
  options?: CompletionOptions & PurchaseOptions & { welcome?: string };
};

/** Adds funds to an account through the phone's store. */
export default function MarkupPurchase(props: CellProps<StorePurchaseSettings>) {
  // Until then it would look as if there were no store.
  use(shellReady);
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

/**
 * A component of its own because its hooks need a store, and hooks may not follow the conditional
 * return in MarkupPurchase.
 */
function StoreCell({ cell, store }: CellProps<StorePurchaseSettings> & { store: AppStoreProducts }) {
  const { options = {} } = cell;
  const products = (cell.products ?? []).filter(isInStore);
  const { isReady } = useStore(store);
  const journal = useStore(PurchaseJournal.Instance);
  // The result goes unused. The call is there to render again, because what blocks a product or
  // counts as news can change with time alone, without any change in the journal.
  useMinute();
  const [selected, setSelected] = useState<StoreProduct>();
  const [bought, setBought] = useState<Purchase>();
  const [isComplete, setComplete] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the store takes each product once
  useEffect(() => store.register(products), [store]);
  // Does nothing until something was bought here. What whenCredited returns becomes the cleanup,
  // so it runs when the cell goes away or a later order replaces this one.
  useEffect(() => bought && store.whenCredited(bought, () => setComplete(true)), [bought, store]);

  if (isComplete) {
    return (
      <CellCard cell={cell} className="purchase-cell">
        <PurchaseComplete options={options} />
      </CellCard>
    );
  }
  const place = placeOf(options);
  // Holds an entry for each product of this cell, with an undefined value when nothing blocks it.
  // That is why has() below asks whether a product belongs to this cell, while get() asks whether
  // it is blocked.
  const blockers = new Map(products.map(({ id }) => [id, blocker(journal, id, place)]));
  // The latest matching purchase wins, so an older order for the same place does not cover newer
  // news.
  const own = journal.findLast(
    (purchase) => blockers.has(purchase.productId ?? "") && isSamePlace(purchase, place) && isNews(purchase),
  );
  // An order for another place can block a product here as well. It gets its own notice, since the
  // news above covers this place only.
  const other = [...blockers.values()].find((purchase) => purchase && !isSamePlace(purchase, place));
  // A blocker that turns up while an offer is open sends the buyer back to the list, so the order
  // button cannot be pressed any more.
  if (selected && !blockers.get(selected.id)) {
    return (
      <CellCard cell={cell} className="purchase-cell">
        <Offer
          product={selected}
          price={store.getProduct(selected.id)?.price}
          earlier={openOrder(journal, selected.id, place)}
          onPurchase={() => {
            // The returned purchase is what the effect above waits on. Clearing the selection then
            // closes the offer, and the list takes its place while the order runs.
            setBought(store.makePurchase(selected, options));
            setSelected(undefined);
          }}
          onCancel={() => setSelected(undefined)}
        />
      </CellCard>
    );
  }
  return (
    <CellCard cell={cell} className="purchase-cell">
      {own && <StorePurchaseNews purchase={own} />}
      {other && (
        <Alert severity="info">
          <FormattedMessage {...purchaseBlocked} values={{ label: other.label }} />
        </Alert>
      )}
      {options.welcome && <p>{options.welcome}</p>}
      {products.map((product) => {
        // Until the store is ready there is no record, hence no price, and the button stays
        // disabled under the product's own label. With the test's store the same button reads "Top
        // up €4.99".
        const record = isReady ? store.getProduct(product.id) : undefined;
        return (
          <ProductButton
            key={product.id}
            label={record?.title || product.label}
            price={record?.price}
            disabled={!record?.price || Boolean(blockers.get(product.id))}
            onClick={() => setSelected(product)}
          />
        );
      })}
    </CellCard>
  );
}

type OfferProps = {
  product: StoreProduct;
  price?: string;
  /** It can still be paid, too. */
  earlier?: Purchase;
  onPurchase: () => void;
  onCancel: () => void;
};

/**
 * An earlier open order does not prevent a new one. It adds the warning and changes the button
 * from "Purchase" to "Order again", so the buyer confirms the repeat knowingly.
 */
function Offer({ product: { label, description }, price = "", earlier, onPurchase, onCancel }: OfferProps) {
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
          values={{ price }}
        />
      </p>
      {earlier && (
        <Alert severity="warning">
          <FormattedMessage {...purchaseTwice} values={{ label: earlier.label }} />
        </Alert>
      )}
      <div className="purchase-buttons">
        <Button variant="contained" onClick={onPurchase}>
          {earlier ? (
            <FormattedMessage id="markup.purchase-again" defaultMessage="Order again" />
          ) : (
            <FormattedMessage id="button.purchase" defaultMessage="Purchase" />
          )}
        </Button>
        <Button onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
      </div>
    </>
  );
}
