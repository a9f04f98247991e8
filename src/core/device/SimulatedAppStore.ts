import { settings } from "../support/settings";

type Handler = (value?: unknown) => void;

/** By product. They outlive the store, which is made anew each time it is asked for. */
const approvals = new Map<string, Handler>();

/** Answers purchases as the phone's store would, so that they can be tried in a browser. No money moves. */
export class SimulatedAppStore {
  register(_product: unknown) {
    return { CONSUMABLE: "consumable" };
  }

  when(id: string) {
    const events = {
      updated(fn: Handler) {
        setTimeout(() => fn(), 1500);
        return events;
      },
      approved(fn: Handler) {
        approvals.set(id, fn);
        return events;
      },
      cancelled: (_fn?: Handler) => events,
    };
    return events;
  }

  get(_id: string) {
    return {
      id: settings.TOP_UP_PRODUCT_ID,
      title: "$4",
      price: "$3.99",
      description: "Account top up",
    };
  }

  order(id: string): void {
    setTimeout(() => approvals.get(id)?.({ finish: () => console.log("mock finish") }), 3000);
  }

  ready(_fn?: Handler): void {}

  error(_fn?: Handler): void {}

  refresh(): void {}
}
