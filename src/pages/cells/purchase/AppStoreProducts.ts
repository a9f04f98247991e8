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
  /** By product: the purchase that the store is at. */
  private readonly ordered = new Map<string, string>();
  /** By purchase: its paid order, which is finished once the server has answered. */
  private readonly paid = new Map<string, StoreOrder>();
  /** By product: paid orders of which this device knows nothing. They serve whoever orders the product next. */
  private readonly unclaimed = new Map<string, StoreOrder>();

  constructor(private readonly store: StorePlugin) {
    purchaseSender.listen(({ content, state }) => {
      if (state === "sent") this.finish(content.id);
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

  isUnderWay({ id, askedAt, paidAt, hasFailed }: Purchase): boolean {
    return paidAt ? this.paid.has(id) : !hasFailed && askedAt > Date.now() - usualOrder;
  }

  makePurchase(product: StoreProduct, options: PurchaseOptions, flow: StorePurchaseFlow): void {
    const cell = [...this.cells].find((each) => each.flow === flow);
    if (!cell || !flow.fire("confirm")) return;
    const { id } = product;
    // The store couldn't say which of two orders it means.
    if (this.ordered.has(id)) {
      flow.fire("failed");
      return;
    }
    cell.purchaseId = this.journal.begin({ ...product, productId: id }, options).id;
    this.ordered.set(id, cell.purchaseId);
    const order = this.unclaimed.get(id);
    this.unclaimed.delete(id);
    if (order) this.approve(id, order);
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
    const ordered = [...this.ordered.values()];
    this.ordered.clear();
    for (const purchase of this.journal.state) {
      if (!ordered.includes(purchase.id)) continue;
      this.journal.keep({ ...purchase, hasFailed: true });
      this.cellOf(purchase.id)?.flow.fire("failed");
    }
  }

  private cancel(productId: string): void {
    const id = this.ordered.get(productId);
    if (!id) return;
    this.ordered.delete(productId);
    this.journal.end(id);
    this.cellOf(id)?.flow.fire("cancel");
  }

  private approve(productId: string, order: StoreOrder): void {
    const purchase = this.findPurchase(productId);
    this.ordered.delete(productId);
    if (!purchase) {
      this.unclaimed.set(productId, order);
      return;
    }
    this.paid.set(purchase.id, order);
    this.journal.keep({ ...purchase, paidAt: purchase.paidAt ?? new Date().toISOString() });
    this.credit();
  }

  /** The store names no more than the product: what was ordered in this run, was paid earlier, or was ordered last. */
  private findPurchase(productId: string): Purchase | undefined {
    const purchases = this.journal.state.filter((purchase) => purchase.productId === productId);
    return (
      purchases.find(({ id }) => id === this.ordered.get(productId)) ??
      purchases.find(({ id, paidAt }) => paidAt && !this.paid.has(id)) ??
      purchases.at(-1)
    );
  }

  private credit(): void {
    for (const purchase of this.journal.state) {
      const isSent = purchaseSender.items.some(({ content }) => content.id === purchase.id);
      const isOwn = purchase.userId === AppContext.userId;
      if (this.paid.has(purchase.id) && isOwn && !isSent) purchaseSender.add(purchase);
    }
  }

  /** What an earlier run has sent is sent again when the store brings its order, and ends then. */
  private finish(id: string): void {
    const order = this.paid.get(id);
    if (!order) return;
    this.paid.delete(id);
    this.journal.end(id);
    order.finish();
    const cell = this.cellOf(id);
    if (cell) cell.flow.fire("approved");
    else notices.show(purchaseComplete);
  }

  private cellOf(id: string): PurchaseCell | undefined {
    return [...this.cells].find(({ purchaseId }) => purchaseId === id);
  }
}
