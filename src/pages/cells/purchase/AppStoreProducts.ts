import { NativeBridge } from "../../../core/device/NativeBridge";
import { OutboxRefusal } from "../../../core/outbox/OutboxRefusal";
import { AppContext } from "../../../core/server/AppContext";
import { Log } from "../../../core/support/Log";
import { Renewal } from "../../../core/support/state/Renewal";
import { Store } from "../../../core/support/state/Store";
import { notices } from "../../../ui/notices/notices";
import { type Purchase, PurchaseJournal, type PurchaseOptions, placeOf } from "./PurchaseJournal";
import { blocker, isUncredited } from "./purchaseSteps";
import { purchaseComplete } from "./purchaseTexts";
import type { StoreOrder, StorePlugin, StoreRecord } from "./StorePlugin";
import { StorePurchaseService } from "./StorePurchaseService";

export type StoreProduct = {
  id: string;
  type?: string;
  label?: string;
  description?: string;
  amount?: number;
};

/**
 * The one connection to the phone's store, which sells once it has said something about a product. What it took money
 * for belongs to the purchase in the journal, whoever is signed in by then and whatever is on the screen.
 */
export class AppStoreProducts extends Store<{ isReady: boolean }> {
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
  /** What the store brought last of each product, until it is told that this is finished. */
  private readonly orders = new Map<string, StoreOrder>();
  private readonly credits = new Renewal(() => this.credit());
  private readonly buyers = new Map<string, () => void>();

  constructor(private readonly store: StorePlugin) {
    super({ isReady: false });
  }

  /** Credits what the signed-in person paid, and hears from the store what else it has taken money for. */
  resume(): void {
    this.register(
      this.journal.state.flatMap(({ productId, label }) =>
        productId ? [{ id: productId, type: "consumable", label }] : [],
      ),
    );
    for (const purchase of this.journal.state) this.handOver(purchase);
    void this.credits.start();
  }

  register(products: readonly StoreProduct[]): void {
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
      events.updated(() => this.set({ isReady: true }));
      events.approved((order) => this.approve(id, order));
      events.cancelled(() => this.journal.hear(id, "cancelled"));
    }
    if (added.length === 0) return;
    if (isFirst) {
      this.store.ready(() => {});
      // It doesn't say what it failed at, which can be the list of products: orders go on.
      this.store.error((failure) => Log.error(["error with store", failure]));
    }
    this.store.refresh();
  }

  getProduct(id: string): StoreRecord | undefined {
    return this.store.get(id);
  }

  /** Answers with nothing where an earlier purchase is in the way. */
  makePurchase(product: StoreProduct, options: PurchaseOptions): Purchase | undefined {
    const { id } = product;
    if (blocker(this.journal.state, id, placeOf(options))) return undefined;
    const purchase = this.journal.begin({ ...product, productId: id }, options);
    // Paid before this device forgot everything: it serves whoever orders the product next.
    const paid = this.orders.get(id);
    if (paid) this.approve(id, paid);
    else this.store.order(id)?.error?.(() => this.journal.step(purchase.id, "failed"));
    return purchase;
  }

  /** Tells somebody who waits for it on the screen; others read it in a notice. Answers with the way to stop. */
  whenCredited({ id }: Purchase, tell: () => void): () => void {
    this.buyers.set(id, tell);
    return () => this.buyers.delete(id);
  }

  private approve(productId: string, order: StoreOrder): void {
    this.orders.set(productId, order);
    const purchase = this.journal.hear(productId, "approved");
    if (purchase?.state === "credited") this.finish(purchase);
    else void this.credits.start();
    if (purchase) this.handOver(purchase);
  }

  /** The store sells nobody else what it has an open order for, and its buyer may never come back. */
  private handOver({ id, userId, productId = "" }: Purchase): void {
    const order = this.orders.get(productId);
    const isNext = AppContext.userId && AppContext.userId !== userId;
    if (!order || !isNext || this.journal.step(id, "left")?.state !== "left") return;
    this.orders.delete(productId);
    order.finish();
  }

  /** Rejects while anything is left, so that it is tried again. The server credits a purchase once. */
  private async credit(): Promise<void> {
    const outcomes = await Promise.allSettled(
      this.journal.state
        .filter((purchase) => purchase.userId === AppContext.userId && isUncredited(purchase))
        .map((purchase) => this.creditOne(purchase)),
    );
    const failed = outcomes.find(({ status }) => status === "rejected");
    if (failed) throw failed;
  }

  private async creditOne(purchase: Purchase): Promise<void> {
    const { id } = purchase;
    try {
      await StorePurchaseService.Instance.addPurchase(purchase);
    } catch (failure) {
      Log.error(["Not credited", failure]);
      if (failure instanceof OutboxRefusal) this.journal.step(id, "refused");
      throw failure;
    }
    const credited = this.journal.step(id, "credited");
    if (credited) this.finish(credited);
    const tell = this.buyers.get(id) ?? (() => notices.show(purchaseComplete));
    tell();
  }

  /** Before the store has brought the order, there is nothing to finish. */
  private finish({ id, productId = "" }: Purchase): void {
    const order = this.orders.get(productId);
    if (!order) return;
    this.orders.delete(productId);
    this.journal.end(id);
    order.finish();
  }
}
