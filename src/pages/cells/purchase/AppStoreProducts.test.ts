import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";

type Approve = (order: { finish: () => void }) => void;

const product = { id: "topup", type: "consumable", label: "Top up", amount: 4.99 };
const options = { account: 17 as unknown as string, tracker: "5457501a-3bd1-2449-945e-a30f1c0ffee0" };

/** The phone's store, outside the client: it knows its orders over restarts, and nothing of who is signed in. */
let orders: { isPaid: boolean }[];
let hear: Record<string, Approve>;
/** What the server has credited, by signature. */
let credited: Map<string, object>;
/** What happens to the next record on its way. */
let fault: "" | "down" | "lost";
let person: string;
let org: string;
let client: Awaited<ReturnType<typeof loadClient>>;

const bring = (order: (typeof orders)[number]) =>
  hear.approved!({ finish: () => orders.splice(orders.indexOf(order), 1) });

async function loadClient() {
  const [{ AppStoreProducts }, { StorePurchaseFlow }, { AppContext }, { signedOut }, { S3UploadConfig }] =
    await Promise.all([
      import("./AppStoreProducts"),
      import("./StorePurchaseFlow"),
      import("../../../core/server/AppContext"),
      import("../../../core/server/sessionEvents"),
      import("../../../core/files/S3UploadConfig"),
      import("../../../core/server/GraphEndpoint"),
    ]);
  await S3UploadConfig.sha("");
  return { products: AppStoreProducts.Instance!, StorePurchaseFlow, AppContext, signedOut };
}

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

async function signIn(name: string, openOrg: string) {
  [person, org] = [name, openOrg];
  client.AppContext.profile = { id: name };
  client.AppContext.orgId = openOrg;
  client.products.resume();
  await pass(1);
}

function openCell(account = options.account) {
  const flow = new client.StorePurchaseFlow(() => {});
  const leave = client.products.register(flow, [product], () => {});
  hear.updated!({ finish: () => {} });
  const buy = () => {
    flow.fire("select");
    client.products.makePurchase(product, { ...options, account }, flow);
  };
  return { flow, leave, buy };
}

const steps = {
  buy: () => {
    const cell = openCell();
    cell.buy();
    cell.leave();
  },
  pay: async () => {
    const order = orders.find(({ isPaid }) => !isPaid)!;
    order.isPaid = true;
    bring(order);
    await pass(1);
  },
  restart: async () => {
    vi.clearAllTimers();
    vi.useRealTimers();
    vi.resetModules();
    client = await loadClient();
    vi.useFakeTimers();
    await signIn(person, org);
  },
  "bob signs in": async () => {
    client.signedOut.send();
    await signIn("bob", "o1");
  },
  "ann signs in": async () => {
    client.signedOut.send();
    await signIn("ann", "o1");
  },
  "open another org": () => signIn(person, "o2"),
  "server is down": () => {
    fault = "down";
  },
  "answer gets lost": () => {
    fault = "lost";
  },
  wait: () => pass(60),
  "the store brings it again": async () => {
    orders.filter(({ isPaid }) => isPaid).forEach(bring);
    await pass(1);
  },
};

beforeEach(async () => {
  [orders, hear, credited, fault, person, org] = [[], {}, new Map(), "", "ann", "o1"];
  const listen = (name: string) => (fn: Approve) => {
    hear[name] = fn;
    return events;
  };
  const events: object = {
    updated: listen("updated"),
    approved: listen("approved"),
    cancelled: listen("cancelled"),
  };
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("store", {
    register: () => {},
    when: () => events,
    get: () => {},
    order: () => orders.push({ isPaid: false }),
    ready: () => {},
    error: () => {},
    refresh: () => void setTimeout(() => orders.filter(({ isPaid }) => isPaid).forEach(bring), 100),
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
  fakePlatform({
    doInAppPurchase: ({ variables }: { variables: Record<string, string> }) => {
      const happens = fault;
      fault = "";
      if (happens !== "down") {
        const { signature, org, account, amount } = variables;
        credited.set(signature!, { person: client.AppContext.userId, org, account, amount });
      }
      if (happens) throw new TypeError("Failed to fetch");
      return { doInAppPurchase: { status: "ok", message: null } };
    },
  });
  await steps.restart();
});
afterEach(() => localStorage.clear());

const annOnce = [{ person: "ann", org: "o1", account: "17", amount: 4.99 }];

test.each<{ when: string; happens: (keyof typeof steps)[] }>([
  { when: "she has left the page", happens: ["buy", "pay"] },
  { when: "another org is open by then", happens: ["buy", "open another org", "pay"] },
  { when: "the client was closed before she paid", happens: ["buy", "restart", "pay"] },
  { when: "somebody else is signed in by then", happens: ["buy", "bob signs in", "pay", "ann signs in"] },
  {
    when: "somebody else is signed in after a restart",
    happens: ["buy", "bob signs in", "restart", "pay", "restart", "ann signs in"],
  },
  {
    when: "somebody else buys before it is credited",
    happens: [
      "server is down",
      "buy",
      "pay",
      "bob signs in",
      "buy",
      "the store brings it again",
      "ann signs in",
    ],
  },
  { when: "the server is down", happens: ["server is down", "buy", "pay", "wait"] },
  { when: "the answer gets lost", happens: ["answer gets lost", "buy", "pay", "wait"] },
  {
    when: "it gets lost and the client closes",
    happens: ["answer gets lost", "buy", "pay", "restart", "wait"],
  },
  {
    when: "it gets lost and somebody else comes",
    happens: ["answer gets lost", "buy", "pay", "bob signs in", "wait", "ann signs in"],
  },
])("what Ann pays in the store is hers, once, where she bought it, when $when", async ({ happens }) => {
  for (const step of happens) await steps[step]();
  expect([...credited.values()]).toEqual(annOnce);
  // An order that stays would be brought, and block the product, for ever.
  expect(orders).toEqual([]);
  expect(localStorage.length).toBe(0);
});

test("of two people who buy on one phone, each gets their own", async () => {
  steps.buy();
  await steps["bob signs in"]();
  await steps.restart();
  steps.buy();
  await steps.pay();
  await steps.pay();
  await steps["ann signs in"]();
  expect([...credited.values()]).toEqual([{ ...annOnce[0], person: "bob" }, ...annOnce]);
});

test("while the store is at a product, another cell can't order it", async () => {
  const [one, other] = [openCell(), openCell("other")];
  one.buy();
  other.buy();
  expect([one.flow.state, other.flow.state]).toEqual(["pending", "failed"]);
  await steps.pay();
  expect([...credited.values()]).toEqual(annOnce);
  expect([one.flow.state, other.flow.state]).toEqual(["approved", "failed"]);
  other.buy();
  await steps.pay();
  expect([...credited.values()]).toEqual([...annOnce, { ...annOnce[0], account: "other" }]);
});

test("what was paid before the device forgot everything needs no second payment", async () => {
  orders = [{ isPaid: true }];
  const { flow, buy } = openCell();
  await pass(1);
  expect(credited.size).toBe(0);
  buy();
  await pass(1);
  expect(flow.state).toBe("approved");
  expect([...credited.values()]).toEqual(annOnce);
  expect(orders).toEqual([]);
});

test("an order that is cancelled in the store leads back to the products", () => {
  const { flow, buy } = openCell();
  buy();
  hear.cancelled!({ finish: () => {} });
  expect(flow.state).toBe("ready");
  expect(localStorage.length).toBe(0);
});
