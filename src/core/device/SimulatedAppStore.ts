import { settings } from "../support/platform/settings";
import { LocalStore } from "../support/storage/LocalStore";

type Handler = (value?: unknown) => void;
type Order = { id: string; dueAt: number };

const second = 1000;
const storageKey = "simulatedOrders";
const readOrders = () => LocalStore.Instance.getObject<Order[]>(storageKey, "[]") ?? [];
const writeOrders = (orders: readonly Order[]) => LocalStore.Instance.setObject(storageKey, orders);

/** By product. They outlive the store, which is made anew each time it is asked for. */
const approvals = new Map<string, Handler>();
const cancellations = new Map<string, Handler>();

function approve({ id, dueAt }: Order): void {
  const isSame = (order: Order) => order.id === id && order.dueAt === dueAt;
  // Another window may have finished it.
  if (!readOrders().some(isSame)) return;
  const finish = () => {
    console.log("mock finish");
    writeOrders(readOrders().filter((order) => !isSame(order)));
  };
  approvals.get(id)?.({ finish });
}

/**
 * Answers purchases as the phone's store would, so that they can be tried in a browser. No money moves. Products whose
 * ids end in ".late" are approved after a minute, those in ".lost" only after the next start; ".refused" are refused.
 */
export class SimulatedAppStore {
  register(_product: unknown) {
    return { CONSUMABLE: "consumable" };
  }

  when(id: string) {
    // The store brings an order at each start until it is finished.
    for (const order of readOrders()) {
      if (order.id === id) setTimeout(() => approve(order), Math.max(order.dueAt - Date.now(), 0) + second);
    }
    const events = {
      updated(fn: Handler) {
        setTimeout(() => fn(), 1.5 * second);
        return events;
      },
      approved(fn: Handler) {
        approvals.set(id, fn);
        return events;
      },
      cancelled(fn: Handler) {
        cancellations.set(id, fn);
        return events;
      },
    };
    return events;
  }

  get(_id: string) {
    return {
      id: settings.TOP_UP_PRODUCT_ID,
      title: "Top up",
      price: "€4.00",
      description: "Account top up",
    };
  }

  order(id: string): void {
    if (id.endsWith(".refused")) {
      setTimeout(() => cancellations.get(id)?.(), 3 * second);
      return;
    }
    const wait = (id.endsWith(".late") ? 60 : 3) * second;
    const order = { id, dueAt: Date.now() + wait };
    writeOrders([...readOrders(), order]);
    if (!id.endsWith(".lost")) setTimeout(() => approve(order), wait);
  }

  ready(_fn?: Handler): void {}

  error(_fn?: Handler): void {}

  refresh(): void {}
}
