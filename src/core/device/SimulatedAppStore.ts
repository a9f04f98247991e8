import { settings } from "../support/settings";

type Handler = (value?: unknown) => void;

const events = {
  updateCallback: undefined as Handler | undefined,
  approvalCallback: undefined as Handler | undefined,
  started: false,

  updated(fn: Handler) {
    events.updateCallback = fn;
    setTimeout(() => fn(), 1500);
    return events;
  },

  approved(fn: Handler) {
    events.approvalCallback = fn;
    return events;
  },

  cancelled(_fn?: Handler) {
    return events;
  },
};

/** Answers purchases as the phone's store would, so that they can be tried in a browser. No money moves. */
export class SimulatedAppStore {
  register(_product: unknown) {
    return { CONSUMABLE: "consumable" };
  }

  when(_id: string) {
    events.started = true;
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

  order(_id: string): void {
    setTimeout(() => events.approvalCallback?.({ finish: () => console.log("mock finish") }), 3000);
  }

  ready(_fn?: Handler): void {}

  error(_fn?: Handler): void {}

  refresh(): void {}
}
