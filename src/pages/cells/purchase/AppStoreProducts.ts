import { NativeBridge } from "../../../core/device/NativeBridge";
import { S3UploadConfig } from "../../../core/files/S3UploadConfig";
import { AppContext } from "../../../core/server/AppContext";
import { LocalStore } from "../../../core/support/LocalStore";
import { Log } from "../../../core/support/Log";
import type { StorePurchaseFlow } from "./StorePurchaseFlow";
import { type StorePurchase, StorePurchaseService } from "./StorePurchaseService";

/** The store's own words on a product. */
export type StoreRecord = { title?: string; price?: string; description?: string };

export type StoreProduct = {
  id: string;
  type?: string;
  label?: string;
  description?: string;
  amount?: number;
  store?: StoreRecord;
};

export type StoreOptions = { account?: string; currency?: string; billing?: string; tracker?: string };

type StoreOrder = { id?: string; finish: () => void };
type StoreEvents = Record<
  "updated" | "approved" | "cancelled",
  (fn: (order: StoreOrder) => void) => StoreEvents
>;

/** What the phone's store plugin offers of itself. */
type Store = {
  CONSUMABLE?: string;
  register: (product: { id: string; type?: string; alias?: string }) => unknown;
  when: (id: string) => StoreEvents;
  get: (id: string) => StoreRecord | undefined;
  order: (id: string) => void;
  ready: (fn: () => void) => void;
  error: (fn: (failure: unknown) => void) => void;
  refresh: () => void;
};

const unrecorded = (productId: string) => `purchase:${productId}`;

/** The one connection to the phone's store. It speaks to the purchase cell that was shown last. */
export class AppStoreProducts {
  private static instance?: AppStoreProducts;

  static get Instance(): AppStoreProducts {
    AppStoreProducts.instance ??= new AppStoreProducts(NativeBridge.AppStore);
    return AppStoreProducts.instance;
  }

  private readonly known = new Set<string>();
  private selected?: StoreProduct;
  private flow?: StorePurchaseFlow;
  private options: StoreOptions = {};
  private products: readonly StoreProduct[] = [];
  private refresh: () => void = () => {};

  constructor(private readonly store: Store) {}

  register(
    flow: StorePurchaseFlow,
    options: StoreOptions,
    products: readonly StoreProduct[],
    refresh: () => void,
  ): void {
    Object.assign(this, { flow, options, products, refresh });
    this.registerProducts();
  }

  getProduct(id: string): StoreRecord | undefined {
    return this.store.get(id);
  }

  makePurchase(product: StoreProduct): void {
    if (!this.flow?.fire("confirm")) return;
    this.selected = product;
    this.store.order(product.id);
  }

  private registerProducts(): void {
    const isFirst = this.known.size === 0;
    const added = this.products.filter(({ id }) => !this.known.has(id));
    for (const { id, type, label } of added) {
      this.known.add(id);
      this.store.register({
        id,
        type: type === "consumable" ? (this.store.CONSUMABLE ?? type) : undefined,
        alias: label,
      });
      const events = this.store.when(id);
      events.updated(() => this.update());
      events.approved((order) => this.record(id, order));
      events.cancelled(() => this.flow?.fire("cancel"));
    }
    if (isFirst) {
      this.store.ready(() => {});
      this.store.error((failure) => {
        Log.error(["error with store", failure]);
        this.flow?.fire("failed");
      });
    }
    if (added.length > 0) this.store.refresh();
    else this.update();
  }

  private update(): void {
    if (this.flow?.fire("ready")) this.refresh();
  }

  /**
   * The store has taken the money. Its order ends only when the server has answered; until then the store brings it
   * again at each start, and the same record, with the same signature, is sent again.
   */
  private async record(id: string, order: StoreOrder): Promise<void> {
    try {
      const purchase = this.recall(id) ?? (await this.describe(id));
      LocalStore.Instance.setObject(unrecorded(id), purchase);
      const reply = await StorePurchaseService.Instance.addPurchase(purchase);
      if (reply?.status !== "ok")
        throw new Error(`The purchase of ${id} was not recorded: ${reply?.message}`);
      LocalStore.Instance.setGlobalItem(unrecorded(id), "");
      order.finish();
      this.flow?.fire("approved");
    } catch (failure) {
      Log.error(failure);
      this.flow?.fire("failed");
    }
  }

  private recall(id: string): StorePurchase | undefined {
    const stored = LocalStore.Instance.getGlobalItem(unrecorded(id));
    return stored ? JSON.parse(stored) : undefined;
  }

  private async describe(id: string): Promise<StorePurchase> {
    const product =
      this.selected?.id === id ? this.selected : this.products.find((offered) => offered.id === id);
    if (!product) throw new Error(`Nothing is known of the product ${id}`);
    const { amount = 0 } = product;
    const { account = "", currency: ccy = "", billing = "", tracker = "" } = this.options;
    return {
      ...{ account, ccy, billing, tracker, amount },
      transactionId: id,
      body: "Add funds",
      org: AppContext.orgId,
      signature: await purchaseSignature(amount, new Date(), id),
    };
  }
}

export const purchaseSignature = (amount: number, approvedAt: Date, productId: string): Promise<string> =>
  S3UploadConfig.sha([amount, approvedAt.toISOString(), productId].join(";"));
