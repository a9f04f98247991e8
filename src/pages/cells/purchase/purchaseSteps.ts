import type { Purchase, PurchasePlace } from "./PurchaseJournal";

/** "replaced": somebody orders the product again. "left": another person is here by then. */
export type PurchaseEvent =
  "approved" | "cancelled" | "failed" | "refused" | "credited" | "replaced" | "left";

/**
 * Where the purchase of a store's product stands, and what happens next to it. The store names only the product: of
 * several purchases it means the one whose state stands first here.
 */
const steps = {
  // Until the store has been told that its order is finished: it brings that again at each start, and sells no other.
  credited: { approved: "credited", replaced: "ended" },
  refused: { approved: "refused", refused: "refused", credited: "credited", left: "left" },
  paid: { approved: "paid", refused: "refused", credited: "credited", left: "left" },
  ordered: { approved: "paid", cancelled: "ended", failed: "failed" },
  // The store can take the money all the same, as when a parent has agreed. What it cancels by then can be another order.
  silent: { approved: "paid", cancelled: "lapsed", replaced: "lapsed" },
  failed: { approved: "paid" },
  lapsed: { approved: "paid" },
  // It waits for its buyer here alone: the store has been told that its order is finished, and sells to others.
  left: { credited: "ended" },
} as const satisfies Record<string, Partial<Record<PurchaseEvent, string>>>;

export type PurchaseState = keyof typeof steps;

const states = Object.keys(steps) as PurchaseState[];

/** After that time, an order of which the store says nothing was probably given up. */
const usualOrder = 2 * 60_000;
const aDay = 24 * 60 * 60_000;

/** How long a purchase is news to its buyer. */
const newsFor: Record<PurchaseState, number> = {
  credited: usualOrder,
  refused: Number.POSITIVE_INFINITY,
  paid: Number.POSITIVE_INFINITY,
  ordered: usualOrder,
  silent: aDay,
  failed: usualOrder,
  lapsed: 0,
  left: Number.POSITIVE_INFINITY,
};

/** The money is taken, and not yet where it belongs. */
export const isUncredited = ({ state }: Purchase): boolean => ["paid", "refused", "left"].includes(state);

export function stateOf({ state, since }: Purchase): PurchaseState {
  return state === "ordered" && Date.now() - since >= usualOrder ? "silent" : state;
}

/** Missing where the event says nothing new about a purchase in that state. */
export function nextState(state: PurchaseState, event: PurchaseEvent): PurchaseState | "ended" | undefined {
  return (steps[state] as Partial<Record<PurchaseEvent, PurchaseState | "ended">>)[event];
}

/** The purchase that the store means. Of several in one state, the latest. */
export function concerned(
  purchases: readonly Purchase[],
  productId: string,
  event: PurchaseEvent,
): Purchase | undefined {
  const ofProduct = purchases.filter((purchase) => purchase.productId === productId);
  return states
    .filter((state) => nextState(state, event))
    .map((state) => ofProduct.findLast((purchase) => stateOf(purchase) === state))
    .find((purchase) => purchase);
}

const givenUp: readonly PurchaseState[] = ["silent", "failed", "lapsed"];

/** What keeps somebody from ordering the product: they could pay for another, or get what another paid. */
export function blocker(
  purchases: readonly Purchase[],
  productId: string,
  place: PurchasePlace,
): Purchase | undefined {
  return purchases.find((purchase) => {
    if (purchase.productId !== productId || purchase.state === "left") return false;
    if (!givenUp.includes(stateOf(purchase))) return isNews(purchase);
    return Date.now() - purchase.since < aDay && !isSamePlace(purchase, place);
  });
}

/** An order that the store can still take money for, though its buyer could order the product again by now. */
export const openOrder = (
  purchases: readonly Purchase[],
  productId: string,
  place: PurchasePlace,
): Purchase | undefined =>
  purchases.find(
    (purchase) =>
      purchase.productId === productId &&
      isSamePlace(purchase, place) &&
      ["silent", "lapsed"].includes(stateOf(purchase)) &&
      Date.now() - purchase.since < aDay,
  );

export const isNews = (purchase: Purchase): boolean =>
  Date.now() - purchase.since < newsFor[stateOf(purchase)];

export const isSamePlace = (one: PurchasePlace, other: PurchasePlace) =>
  (["userId", "orgId", "account", "ccy", "billing", "tracker"] as const).every(
    (name) => one[name] === other[name],
  );
