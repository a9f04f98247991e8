import { AppContext } from "../../../core/server/AppContext";
import { instanceOf } from "../../../core/server/instanceOf";
import { safeParse } from "../../../core/support/documents/safeParse";
import { newUuid } from "../../../core/support/records/ids";
import { Store, useStore } from "../../../core/support/state/Store";
import { LocalStore } from "../../../core/support/storage/LocalStore";
import { concerned, nextState, type PurchaseEvent, type PurchaseState, stateOf } from "./purchaseSteps";

/** Who pays, and where the money goes. */
export type PurchasePlace = {
  readonly userId: string;
  readonly orgId: string;
  readonly account: string;
  readonly ccy: string;
  readonly billing: string;
  readonly tracker: string;
};

/** Money that somebody was asked for, until it is credited or certain not to be taken. */
export type Purchase = PurchasePlace & {
  readonly id: string;
  /** Milliseconds since 1970. */
  readonly askedAt: number;
  /** Of the phone's store; missing where a card is charged. */
  readonly productId?: string;
  readonly label?: string;
  readonly amount: number;
  readonly state: PurchaseState;
  /** When it came to that state, in milliseconds since 1970. */
  readonly since: number;
  /** When the phone's store first said that it has the money, as ISO text. */
  readonly paidAt?: string;
};

type Product = { productId?: string; label?: string; amount?: number | string };

/** Where an org wants the money. */
export type PurchaseOptions = { account?: string; currency?: string; billing?: string; tracker?: string };

const beginning = "purchase:";

/** Purchases of earlier versions have no state. */
type StoredPurchase = Omit<Purchase, "state" | "since"> & Partial<Purchase> & { hasFailed?: boolean };

const readPurchase = ({ hasFailed, ...purchase }: StoredPurchase): Purchase => ({
  state: purchase.paidAt ? "paid" : hasFailed ? "failed" : "ordered",
  since: purchase.askedAt,
  ...purchase,
});

const readPurchases = () =>
  LocalStore.Instance.keysFrom(beginning)
    .flatMap((key) => safeParse<StoredPurchase>(LocalStore.Instance.getGlobalItem(key)) ?? [])
    .map(readPurchase)
    .sort((one, other) => one.askedAt - other.askedAt);

/** The signed-in person's, in the current org. Orgs also write numbers, which the server doesn't take for texts. */
export const placeOf = (options: PurchaseOptions): PurchasePlace => ({
  userId: AppContext.userId,
  orgId: AppContext.orgId,
  account: String(options.account ?? ""),
  ccy: String(options.currency ?? ""),
  billing: String(options.billing ?? ""),
  tracker: String(options.tracker ?? ""),
});

/**
 * All open purchases on this device, oldest first. Each is written before anybody is asked for money, and stays over
 * reloads and sign-outs: whose money it is and where it goes is never taken from the screen.
 */
export class PurchaseJournal extends Store<readonly Purchase[]> {
  static get Instance(): PurchaseJournal {
    return instanceOf(PurchaseJournal);
  }

  constructor() {
    super(readPurchases());
  }

  begin({ productId, label, amount }: Product, options: PurchaseOptions, id = newUuid()): Purchase {
    for (const earlier of this.state) {
      if (productId && earlier.productId === productId) this.step(earlier.id, "replaced");
    }
    const now = Date.now();
    const purchase: Purchase = {
      ...placeOf(options),
      id,
      askedAt: now,
      productId,
      label,
      amount: Number(amount),
      state: "ordered",
      since: now,
    };
    this.keep(purchase);
    return purchase;
  }

  /** What the store says about a product. Answers with the purchase that it is about, as that stands then. */
  hear(productId: string, event: PurchaseEvent): Purchase | undefined {
    const purchase = concerned(this.state, productId, event);
    return purchase && this.step(purchase.id, event);
  }

  step(id: string, event: PurchaseEvent): Purchase | undefined {
    const purchase = this.state.find((each) => each.id === id);
    const state = purchase && nextState(stateOf(purchase), event);
    if (!state || state === purchase.state) return purchase;
    if (state === "ended") {
      this.end(purchase.id);
      return undefined;
    }
    const now = new Date();
    const paidAt = purchase.paidAt ?? (state === "paid" ? now.toISOString() : undefined);
    const next = { ...purchase, state, since: now.getTime(), paidAt };
    this.keep(next);
    return next;
  }

  end(id: string): void {
    LocalStore.Instance.removeObject(beginning + id);
    this.refresh();
  }

  private keep(purchase: Purchase): void {
    LocalStore.Instance.setObject(beginning + purchase.id, purchase);
    this.refresh();
  }

  readonly refresh = (): void => this.set(readPurchases());
}

window.addEventListener("storage", ({ key }) => {
  if (!key || key.startsWith(LocalStore.transformKey(beginning))) PurchaseJournal.Instance.refresh();
});

/** The signed-in person's own in the current org. */
export function usePurchases(): readonly Purchase[] {
  const { userId, orgId } = AppContext;
  return useStore(PurchaseJournal.Instance).filter(
    (purchase) => purchase.userId === userId && purchase.orgId === orgId,
  );
}
