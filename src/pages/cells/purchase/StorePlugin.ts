/** The store's own words on a product. */
export type StoreRecord = { title?: string; price?: string; description?: string };

/** What somebody paid. The store brings it at each start until it is finished. */
export type StoreOrder = { finish: () => void };

type StoreEvents = Record<
  "updated" | "approved" | "cancelled",
  (fn: (order: StoreOrder) => void) => StoreEvents
>;

/** What the phone's store plugin offers of itself. */
export type StorePlugin = {
  CONSUMABLE?: string;
  register: (product: { id: string; type?: string; alias?: string }) => unknown;
  when: (id: string) => StoreEvents;
  get: (id: string) => StoreRecord | undefined;
  /** Some stores answer with the way to hear that they couldn't take this very order. */
  order: (id: string) => { error?: (fn: () => void) => unknown } | undefined;
  ready: (fn: () => void) => void;
  error: (fn: (failure: unknown) => void) => void;
  refresh: () => void;
};
