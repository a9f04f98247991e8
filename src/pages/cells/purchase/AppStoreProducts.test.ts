import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { signedOut } from "../../../core/server/sessionEvents";
import { AppStoreProducts } from "./AppStoreProducts";
import { StorePurchaseFlow } from "./StorePurchaseFlow";
import { StorePurchaseService } from "./StorePurchaseService";

type Approve = (order: { finish: () => void }) => Promise<void>;

/** A store whose answers the test gives. */
function fakeStore() {
  const hear: Record<string, (order: never) => unknown> = {};
  const events: object = Object.fromEntries(
    ["updated", "approved", "cancelled"].map((name) => [
      name,
      (fn: (order: never) => unknown) => {
        hear[name] = fn;
        return events;
      },
    ]),
  );
  const nothing = () => {};
  const store = {
    register: nothing,
    when: () => events,
    get: nothing,
    ready: nothing,
    error: nothing,
    refresh: nothing,
  };
  return { hear, store: { ...store, order: vi.fn() } };
}

const tracker = "5457501a-3bd1-2449-945e-a30f1c0ffee0";
const product = { id: "topup", type: "consumable", label: "Top up", amount: 4.99 };

function open() {
  const { hear, store } = fakeStore();
  const products = new AppStoreProducts(store as never);
  const flow = new StorePurchaseFlow(() => {});
  products.register(flow, { account: "main", tracker }, [product], () => {});
  // Another cell comes later and offers the same for another account.
  products.register(new StorePurchaseFlow(() => {}), { account: "other" }, [product], () => {});
  hear.updated!(undefined as never);
  return { products, flow, store, hear, approve: hear.approved as unknown as Approve };
}

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  localStorage.clear();
});

test("money that the store took is recorded before the order ends, and sent again with the same signature", async () => {
  const add = vi.spyOn(StorePurchaseService.prototype, "addPurchase");
  add.mockRejectedValueOnce(new Error("No answer")).mockResolvedValue({ status: "ok", message: null });
  const first = open();
  first.flow.fire("select");
  first.products.makePurchase(product, first.flow);
  first.products.makePurchase(product, first.flow);
  expect(first.store.order).toHaveBeenCalledOnce();

  const finish = vi.fn();
  await first.approve({ finish });
  expect(finish).not.toHaveBeenCalled();
  expect(first.flow.state).toBe("failed");

  // Nobody else gets what this person paid for.
  const person = vi.spyOn(AppContext, "userId", "get").mockReturnValue("someone else");
  await open().approve({ finish });
  expect(add).toHaveBeenCalledOnce();
  person.mockRestore();

  // The store brings the unfinished order to the next run, in which nothing was chosen.
  const next = open();
  await next.approve({ finish });
  expect(finish).toHaveBeenCalledOnce();
  expect(add.mock.calls[1]).toEqual(add.mock.calls[0]);
  expect(add.mock.calls[0]![0]).toMatchObject({ amount: 4.99, transactionId: "topup", account: "main" });
});

test("a purchase that failed to be recorded is sent again, not ordered again", async () => {
  const add = vi.spyOn(StorePurchaseService.prototype, "addPurchase");
  add.mockRejectedValueOnce(new Error("No answer")).mockResolvedValue({ status: "ok", message: null });
  const { flow, products, store, approve } = open();
  flow.fire("select");
  products.makePurchase(product, flow);
  await approve({ finish: () => {} });
  flow.fire("select");
  products.makePurchase(product, flow);
  await vi.waitFor(() => expect(flow.state).toBe("approved"));
  expect(store.order).toHaveBeenCalledOnce();
  expect(add.mock.calls[1]).toEqual(add.mock.calls[0]);
});

test("the next person on the device neither gets nor replaces what somebody else paid for", async () => {
  const add = vi.spyOn(StorePurchaseService.prototype, "addPurchase");
  add.mockRejectedValueOnce(new Error("No answer")).mockResolvedValue({ status: "ok", message: null });
  const { flow, products, store, approve } = open();
  flow.fire("select");
  products.makePurchase(product, flow);
  await approve({ finish: () => {} });

  signedOut.send();
  vi.setSystemTime(Date.now() + 60_000);
  const person = vi.spyOn(AppContext, "userId", "get").mockReturnValue("someone else");
  flow.fire("select");
  products.makePurchase(product, flow);
  expect(store.order).toHaveBeenCalledTimes(2);
  await approve({ finish: () => {} });
  expect(flow.state).toBe("approved");
  person.mockRestore();

  await open().approve({ finish: () => {} });
  expect(add).toHaveBeenCalledTimes(3);
  expect(add.mock.calls[2]).toEqual(add.mock.calls[0]);
  expect(add.mock.calls[1]).not.toEqual(add.mock.calls[0]);
});

test("an order that the person cancels in the store leads back to the products", () => {
  const { flow, products, hear } = open();
  flow.fire("select");
  products.makePurchase(product, flow);
  hear.cancelled!(undefined as never);
  expect(flow.state).toBe("ready");
});
