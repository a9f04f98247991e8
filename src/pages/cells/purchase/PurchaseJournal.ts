import { AppContext } from "../../../core/server/AppContext";
import { instanceOf } from "../../../core/server/instanceOf";
import { newUuid } from "../../../core/support/ids";
import { LocalStore } from "../../../core/support/LocalStore";
import { Store, useStore } from "../../../core/support/Store";
import { Util } from "../../../core/support/Util";

/** Money that somebody was asked for, until it is credited or certain not to be taken. */
export type Purchase = {
  readonly id: string;
  readonly userId: string;
  readonly orgId: string;
  /** Milliseconds since 1970. */
  readonly askedAt: number;
  /** Of the phone's store; missing where a card is charged. */
  readonly productId?: string;
  readonly label?: string;
  readonly amount: number;
  readonly account: string;
  readonly ccy: string;
  readonly billing: string;
  readonly tracker: string;
  /** When the phone's store said that it has the money, as ISO text. */
  readonly paidAt?: string;
  /** The phone's store reported an error. It may take the money all the same. */
  readonly hasFailed?: boolean;
};

type Product = { productId?: string; label?: string; amount?: number | string };

/** Where an org wants the money. */
export type PurchaseOptions = { account?: string; currency?: string; billing?: string; tracker?: string };

const beginning = "purchase:";

const readPurchases = () =>
  LocalStore.Instance.keysFrom(beginning)
    .flatMap((key) => Util.safeParse<Purchase>(LocalStore.Instance.getGlobalItem(key)) ?? [])
    .sort((one, other) => one.askedAt - other.askedAt);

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

  begin({ productId, label, amount }: Product, options: PurchaseOptions): Purchase {
    // Orgs also write numbers, which the server doesn't take for texts.
    const text = (name: keyof PurchaseOptions) => String(options[name] ?? "");
    const purchase = {
      id: newUuid(),
      userId: AppContext.userId,
      orgId: AppContext.orgId,
      askedAt: Date.now(),
      productId,
      label,
      amount: Number(amount),
      account: text("account"),
      ccy: text("currency"),
      billing: text("billing"),
      tracker: text("tracker"),
    };
    this.keep(purchase);
    return purchase;
  }

  keep(purchase: Purchase): void {
    LocalStore.Instance.setObject(beginning + purchase.id, purchase);
    this.refresh();
  }

  end(id: string): void {
    LocalStore.Instance.removeObject(beginning + id);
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
