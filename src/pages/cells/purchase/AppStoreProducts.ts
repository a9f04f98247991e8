import { NativeBridge } from "../../../core/device/NativeBridge";
import { AppContext } from "../../../core/server/AppContext";
import { Log } from "../../../core/support/Log";
import { notices } from "../../../ui/components/notices";
import { type Purchase, PurchaseJournal, type PurchaseOptions } from "./PurchaseJournal";
import { purchaseSender } from "./purchaseSender";
import { purchaseComplete } from "./purchaseTexts";
import type { StoreOrder, StorePlugin, StoreRecord } from "./StorePlugin";
import type { StorePurchaseFlow } from "./StorePurchaseFlow";

export type StoreProduct = {
  id: string;
  type?: string;
  label?: string;
  description?: string;
  amount?: number;
  store?: StoreRecord;
};

/** `purchaseId`: what was ordered here last. */
type PurchaseCell = { flow: StorePurchaseFlow; refresh: () => void; purchaseId?: string };

type Order = {
  /** Missing where this device knows nothing of it. Then it serves whoever orders the product next. */
  purchaseId?: string;
  /** Finished once the server has credited it. */
  paid?: StoreOrder;
};

/** After that time, an order of which the store says nothing was probably given up. */
const usualOrder = 120_000;

/**
 * The one connection to the phone's store. What it took money for belongs to the purchase in the journal, whoever is
 * signed in by then and whatever is on the screen.
 */
export class AppStoreProducts {
  private static instance?: AppStoreProducts;

  /** Missing where there is no store to pay in. */
  static get Instance(): AppStoreProducts | undefined {
    if (!AppStoreProducts.instance) {
      const store = NativeBridge.AppStore;
      if (store) AppStoreProducts.instance = new AppStoreProducts(store);
    }
    return AppStoreProducts.instance;
  }

  private readonly journal = PurchaseJournal.Instance;
  private readonly known = new Set<string>();
  private readonly cells = new Set<PurchaseCell>();
  /** What the store is at, by product: it names no more than that. */
  private readonly orders = new Map<string, Order>();

  constructor(private readonly store: StorePlugin) {
    purchaseSender.listen(({ content, state }) => {
      if (state === "sent") this.finish(content);
    });
  }

  /** Goes on with what the signed-in person paid, and hears from the store what else it has taken money for. */
  resume(): void {
    const products = this.journal.state.flatMap(({ productId, label }) =>
      productId ? [{ id: productId, type: "consumable", label }] : [],
    );
    if (products.length > 0) this.registerProducts(products);
    this.credit();
  }

  /** Answers with what the cell has to call when it goes. */
  register(flow: StorePurchaseFlow, products: readonly StoreProduct[], refresh: () => void): () => void {
    const cell = { flow, refresh };
    this.cells.add(cell);
    this.registerProducts(products);
    return () => this.cells.delete(cell);
  }

  getProduct(id: string): StoreRecord | undefined {
    return this.store.get(id);
  }

  isUnderWay({ id, productId = "", askedAt, paidAt, hasFailed }: Purchase): boolean {
    if (paidAt) return this.orders.get(productId)?.purchaseId === id;
    return !hasFailed && askedAt > Date.now() - usualOrder;
  }

  makePurchase(product: StoreProduct, options: PurchaseOptions, flow: StorePurchaseFlow): void {
    const cell = [...this.cells].find((each) => each.flow === flow);
    if (!cell || !flow.fire("confirm")) return;
    const { id } = product;
    const { purchaseId, paid } = this.orders.get(id) ?? {};
    // One who buys it now could get what somebody else paid.
    if (purchaseId) {
      flow.fire("failed");
      return;
    }
    cell.purchaseId = this.journal.begin({ ...product, productId: id }, options).id;
    this.orders.set(id, { purchaseId: cell.purchaseId });
    if (paid) this.approve(id, paid);
    else this.store.order(id);
  }

  private registerProducts(products: readonly StoreProduct[]): void {
    const isFirst = this.known.size === 0;
    const added = products.filter(({ id }) => !this.known.has(id));
    for (const { id, type, label } of added) {
      this.known.add(id);
      this.store.register({
        id,
        type: type === "consumable" ? (this.store.CONSUMABLE ?? type) : undefined,
        alias: label,
      });
      const events = this.store.when(id);
      events.updated(() => this.update());
      events.approved((order) => this.approve(id, order));
      events.cancelled(() => this.cancel(id));
    }
    if (isFirst) {
      this.store.ready(() => {});
      this.store.error((failure) => {
        Log.error(["error with store", failure]);
        this.fail();
      });
    }
    if (added.length > 0) this.store.refresh();
    else this.update();
  }

  private update(): void {
    for (const { flow, refresh } of this.cells) {
      if (flow.fire("ready")) refresh();
    }
  }

  /** The store doesn't say what it failed at. */
  private fail(): void {
    for (const purchase of this.journal.state) {
      const order = this.orders.get(purchase.productId ?? "");
      if (order?.purchaseId !== purchase.id || order.paid) continue;
      this.orders.delete(purchase.productId!);
      this.journal.keep({ ...purchase, hasFailed: true });
      this.cellOf(purchase.id)?.flow.fire("failed");
    }
  }

  private cancel(productId: string): void {
    const { purchaseId, paid } = this.orders.get(productId) ?? {};
    if (!purchaseId || paid) return;
    this.orders.delete(productId);
    this.journal.end(purchaseId);
    this.cellOf(purchaseId)?.flow.fire("cancel");
  }

  private approve(productId: string, paid: StoreOrder): void {
    const purchase = this.findPurchase(productId);
    this.orders.set(productId, { purchaseId: purchase?.id, paid });
    if (!purchase) return;
    this.journal.keep({ ...purchase, paidAt: purchase.paidAt ?? new Date().toISOString() });
    this.credit();
  }

  /** What the store is at in this run, what was paid in an earlier one, or what was ordered last. */
  private findPurchase(productId: string): Purchase | undefined {
    const purchases = this.journal.state.filter((purchase) => purchase.productId === productId);
    return (
      purchases.find(({ id }) => id === this.orders.get(productId)?.purchaseId) ??
      purchases.find(({ paidAt }) => paidAt) ??
      purchases.at(-1)
    );
  }

  private credit(): void {
    for (const purchase of this.journal.state) {
      const { purchaseId, paid } = this.orders.get(purchase.productId ?? "") ?? {};
      const isSent = purchaseSender.items.some(({ content }) => content.id === purchase.id);
      const isOwn = purchase.userId === AppContext.userId;
      if (paid && purchaseId === purchase.id && isOwn && !isSent) purchaseSender.add(purchase);
    }
  }

  /** What an earlier run has sent is sent again when the store brings its order, and ends then. */
  private finish({ id, productId = "" }: Purchase): void {
    const { purchaseId, paid } = this.orders.get(productId) ?? {};
    if (purchaseId !== id || !paid) return;
    this.orders.delete(productId);
    this.journal.end(id);
    paid.finish();
    const cell = this.cellOf(id);
    if (cell) cell.flow.fire("approved");
    else notices.show(purchaseComplete);
  }

  private cellOf(id: string): PurchaseCell | undefined {
    return [...this.cells].find(({ purchaseId }) => purchaseId === id);
  }
}
