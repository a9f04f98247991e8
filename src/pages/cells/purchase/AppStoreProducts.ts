import { NativeBridge } from "../../../core/device/NativeBridge";
import { S3UploadConfig } from "../../../core/files/S3UploadConfig";
import { AppContext } from "../../../core/server/AppContext";
import { signedOut } from "../../../core/server/sessionEvents";
import { LocalStore } from "../../../core/support/LocalStore";
import { Log } from "../../../core/support/Log";
import { Util } from "../../../core/support/Util";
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

type StoreOrder = { finish: () => void };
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

/** What the store took money for and the server doesn't know of yet, by the person who paid. */
type Unrecorded = Partial<Record<string, StorePurchase>>;

const storageKey = (productId: string) => `purchase:${productId}`;

const unrecorded = (productId: string): Unrecorded =>
  LocalStore.Instance.getObject(storageKey(productId)) ?? {};

/** Keeps the signed-in person's purchase until it is recorded, and then none. */
const keepPurchase = (productId: string, purchase?: StorePurchase) =>
  LocalStore.Instance.setObject(storageKey(productId), {
    ...unrecorded(productId),
    [AppContext.userId]: purchase,
  });

type PurchaseCell = {
  flow: StorePurchaseFlow;
  options: StoreOptions;
  products: readonly StoreProduct[];
  refresh: () => void;
};

/** The one connection of all purchase cells to the phone's store. */
export class AppStoreProducts {
  private static instance?: AppStoreProducts;

  static get Instance(): AppStoreProducts {
    AppStoreProducts.instance ??= new AppStoreProducts(NativeBridge.AppStore);
    return AppStoreProducts.instance;
  }

  private readonly known = new Set<string>();
  private readonly shown = new Set<PurchaseCell>();
  /** By product: the cell that ordered it last, whether the store is at it, and the order once it is paid. */
  private readonly buyers = new Map<string, PurchaseCell>();
  private readonly ordered = new Set<string>();
  private readonly paid = new Map<string, StoreOrder>();

  constructor(private readonly store: Store) {
    signedOut.listen(() => {
      for (const orders of [this.buyers, this.ordered, this.paid]) orders.clear();
    });
  }

  /** Answers with what the cell has to call when it goes. */
  register(
    flow: StorePurchaseFlow,
    options: StoreOptions,
    products: readonly StoreProduct[],
    refresh: () => void,
  ): () => void {
    const cell = { flow, options, products, refresh };
    this.shown.add(cell);
    this.registerProducts(products);
    return () => this.shown.delete(cell);
  }

  getProduct(id: string): StoreRecord | undefined {
    return this.store.get(id);
  }

  /** Orders a product. One that is paid already, or that the store is at, isn't ordered again. */
  makePurchase({ id }: StoreProduct, flow: StorePurchaseFlow): void {
    const cell = [...this.shown].find((each) => each.flow === flow);
    if (!cell || !flow.fire("confirm")) return;
    // The server records a purchase only for a tracker, and money that it doesn't record must not be taken.
    if (!Util.uuidRegex.test(cell.options.tracker ?? "")) {
      Log.error(`The page names no tracker for the purchase of ${id}`);
      flow.fire("failed");
      return;
    }
    this.buyers.set(id, cell);
    const order = this.paid.get(id);
    if (order) void this.record(id, order);
    else if (!this.ordered.has(id)) {
      this.ordered.add(id);
      this.store.order(id);
    }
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
      events.approved((order) => this.record(id, order));
      events.cancelled(() => {
        this.ordered.delete(id);
        this.buyers.get(id)?.flow.fire("cancel");
      });
    }
    if (isFirst) {
      this.store.ready(() => {});
      this.store.error((failure) => {
        Log.error(["error with store", failure]);
        this.ordered.clear();
        for (const { flow } of this.buyers.values()) flow.fire("failed");
      });
    }
    if (added.length > 0) this.store.refresh();
    else this.update();
  }

  private update(): void {
    for (const { flow, refresh } of this.shown) {
      if (flow.fire("ready")) refresh();
    }
  }

  /**
   * The store has taken the money. Its order ends only when the server has answered; until then the store brings it
   * again at each start, and the same record, with the same signature, is sent again.
   */
  private async record(id: string, order: StoreOrder): Promise<void> {
    const buyer = this.buyers.get(id);
    this.ordered.delete(id);
    const { [AppContext.userId]: own, ...others } = unrecorded(id);
    // Somebody else paid on this device. The store brings the order again when they are back.
    if (!own && !buyer && Object.keys(others).length > 0) return;
    this.paid.set(id, order);
    try {
      const purchase = own ?? (await this.describe(id));
      keepPurchase(id, purchase);
      const reply = await StorePurchaseService.Instance.addPurchase(purchase);
      if (reply?.status !== "ok")
        throw new Error(`The purchase of ${id} was not recorded: ${reply?.message}`);
      keepPurchase(id, undefined);
      this.paid.delete(id);
      order.finish();
      buyer?.flow.fire("approved");
    } catch (failure) {
      Log.error(failure);
      buyer?.flow.fire("failed");
    }
  }

  private async describe(id: string): Promise<StorePurchase> {
    const offers = ({ products }: PurchaseCell) => products.some((product) => product.id === id);
    const cell = this.buyers.get(id) ?? [...this.shown].find(offers);
    const product = cell?.products.find((offered) => offered.id === id);
    if (!cell || !product) throw new Error(`Nothing is known of the product ${id}`);
    const { amount = 0 } = product;
    const { account = "", currency: ccy = "", billing = "", tracker = "" } = cell.options;
    return {
      ...{ account, ccy, billing, tracker, amount },
      transactionId: id,
      body: "Add funds",
      org: AppContext.orgId,
      signature: await purchaseSignature(amount, new Date(), id),
    };
  }
}

const purchaseSignature = (amount: number, approvedAt: Date, productId: string): Promise<string> =>
  S3UploadConfig.sha([amount, approvedAt.toISOString(), productId].join(";"));
