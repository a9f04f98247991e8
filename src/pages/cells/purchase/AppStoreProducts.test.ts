import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";

type Order = { isPaid: boolean };

const product = { id: "topup", type: "consumable", label: "Top up", amount: 4.99 };
const options = { account: 17 as unknown as string, tracker: "5457501a-3bd1-2449-945e-a30f1c0ffee0" };

/** The phone's store, outside the client: it knows its orders over restarts, and nothing of who is signed in. */
let orders: Order[];
let isSlow: boolean;
let failOrder: () => void;
let hear: Record<string, (event: object) => void>;
/** What the server has credited, by signature, and how often it was asked to. */
let credited: Map<string, object>;
let requests: number;
/** What happens to records on their way. */
let fault: "" | "down" | "lost" | "refused";
let person: string;
let org: string;
let client: Awaited<ReturnType<typeof loadClient>>;

const bring = (order: Order) =>
  hear.approved!({ finish: () => orders.includes(order) && orders.splice(orders.indexOf(order), 1) });
const bringAll = () => orders.filter(({ isPaid }) => isPaid).forEach(bring);

async function loadClient() {
  const [{ AppStoreProducts }, { PurchaseJournal }, { AppContext }, { signedOut }, { S3UploadConfig }] =
    await Promise.all([
      import("./AppStoreProducts"),
      import("./PurchaseJournal"),
      import("../../../core/server/AppContext"),
      import("../../../core/server/sessionEvents"),
      import("../../../core/files/S3UploadConfig"),
      import("../../../core/server/GraphEndpoint"),
    ]);
  await S3UploadConfig.sha("");
  return { products: AppStoreProducts.Instance!, PurchaseJournal, AppContext, signedOut };
}

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

async function signIn(name: string, openOrg = "o1") {
  if (person !== name) client.signedOut.send();
  [person, org] = [name, openOrg];
  client.AppContext.profile = { id: name };
  client.AppContext.orgId = openOrg;
  client.products.resume();
  await pass(1);
}

function buy(account = options.account) {
  client.products.register([product]);
  client.products.makePurchase(product, { ...options, account });
}

const steps = {
  buy: () => buy(),
  "buy for another account": () => buy("other"),
  pay: async () => {
    const order = orders.find(({ isPaid }) => !isPaid);
    if (!order) return;
    order.isPaid = true;
    bring(order);
    await pass(1);
  },
  "pay both at once": async () => {
    for (const order of orders) order.isPaid = true;
    bringAll();
    await pass(1);
  },
  "the store brings it again": async () => {
    bringAll();
    await pass(1);
  },
  "the store reports an error": () => hear.error!({ message: "Failed to load products" }),
  "the store fails at her order": () => failOrder(),
  "the store cancels": () => hear.cancelled!({}),
  "the store is slow": () => {
    isSlow = true;
  },
  restart: async () => {
    const now = Date.now();
    vi.clearAllTimers();
    vi.useRealTimers();
    vi.resetModules();
    client = await loadClient();
    vi.useFakeTimers({ now });
    await signIn(person, org);
  },
  "Bob signs in": () => signIn("bob"),
  "Ann signs in": () => signIn("ann"),
  "open another org": () => signIn(person, "o2"),
  "the server is down": () => {
    fault = "down";
  },
  "the server refuses": () => {
    fault = "refused";
  },
  "answers get lost": () => {
    fault = "lost";
  },
  "the server is well": () => {
    fault = "";
  },
  wait: () => pass(130),
  "a day passes": () => vi.setSystemTime(Date.now() + 25 * 60 * 60_000),
};

beforeEach(async () => {
  [orders, isSlow, hear, credited, requests, fault, person, org] = [
    [],
    false,
    {},
    new Map(),
    0,
    "",
    "ann",
    "o1",
  ];
  const listen = (name: string) => (fn: (event: object) => void) => {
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
    order: () => {
      orders.push({ isPaid: false });
      return { error: (tell: () => void) => (failOrder = tell) };
    },
    ready: () => {},
    error: listen("error"),
    refresh: () => void (isSlow || setTimeout(bringAll, 100)),
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
  fakePlatform({
    doInAppPurchase: ({ variables }: { variables: Record<string, string> }) => {
      requests += 1;
      if (fault === "refused") return { doInAppPurchase: { status: "failed", message: "No" } };
      if (fault !== "down") {
        const { signature, account } = variables;
        credited.set(signature!, [client.AppContext.userId, variables.org, account]);
      }
      if (fault) throw new TypeError("Failed to fetch");
      return { doInAppPurchase: { status: "recorded", message: null } };
    },
  });
  await steps.restart();
});
afterEach(() => localStorage.clear());

type Case = {
  when: string;
  happens: (keyof typeof steps)[];
  /** Who got it, in which org, on which account. */
  credits?: string[][];
  /** What the journal still has. */
  left?: string[];
};

const ann = ["ann", "o1", "17"];
const bob = ["bob", "o1", "17"];

test.each<Case>([
  { when: "she has left the page", happens: ["buy", "pay"] },
  { when: "she orders it twice", happens: ["buy", "buy", "pay", "pay"] },
  { when: "another org is open by then", happens: ["buy", "open another org", "pay"] },
  { when: "the client was closed before she paid", happens: ["buy", "restart", "pay"] },
  { when: "her parents agree the next day", happens: ["buy", "a day passes", "restart", "pay"] },
  {
    when: "she orders it for another account, too",
    happens: ["buy", "buy for another account", "pay", "pay"],
  },
  { when: "somebody else is signed in by then", happens: ["buy", "Bob signs in", "pay", "Ann signs in"] },
  {
    when: "somebody else orders it after a restart",
    happens: ["buy", "Bob signs in", "restart", "wait", "buy", "pay", "pay", "Ann signs in"],
  },
  {
    when: "somebody else buys the next day",
    happens: ["buy", "Bob signs in", "a day passes", "buy", "pay", "pay", "Ann signs in"],
    credits: [bob, ann],
  },
  {
    when: "somebody else orders it before it is credited",
    happens: [
      "the server is down",
      "buy",
      "pay",
      "Bob signs in",
      "buy",
      "pay",
      "the server is well",
      "wait",
      "Ann signs in",
    ],
    credits: [bob, ann],
  },
  {
    when: "the server refused it, and somebody else comes after a restart",
    happens: [
      "the server refuses",
      ...(["buy", "pay", "Bob signs in", "restart", "the server is well", "buy", "pay"] as const),
      ...(["Ann signs in", "Bob signs in"] as const),
    ],
    credits: [bob, ann],
  },

  {
    when: "the store reports an error that may concern other products",
    happens: ["buy", "the store reports an error", "buy", "pay", "pay"],
  },
  {
    when: "the store fails at her order and she tries again",
    happens: ["buy", "the store fails at her order", "buy", "pay both at once", "restart"],
    credits: [ann, ann],
  },
  {
    when: "the store says nothing for long and then takes both orders",
    happens: ["buy", "wait", "buy", "pay", "pay"],
    credits: [ann, ann],
  },
  { when: "the store cancels", happens: ["buy", "the store cancels"], credits: [] },
  { when: "the store cancels the first", happens: ["buy", "the store cancels", "buy", "pay"] },
  {
    when: "she takes her time and then cancels",
    happens: ["buy", "wait", "the store cancels"],
    credits: [],
    left: ["lapsed"],
  },
  {
    when: "the store cancels after she paid",
    happens: ["the server is down", "buy", "pay", "the store cancels", "the server is well", "wait"],
  },
  {
    when: "the store cancels another order than the one that waits",
    happens: ["buy", "wait", "buy", "the store cancels", "the store cancels", "pay"],
  },
  {
    when: "the store brings it once more",
    happens: ["the server is down", "buy", "pay", "the store brings it again", "the server is well", "wait"],
  },

  { when: "the server is down", happens: ["the server is down", "buy", "pay", "the server is well", "wait"] },
  {
    when: "the server refuses",
    happens: ["the server refuses", "buy", "pay", "buy"],
    credits: [],
    left: ["refused"],
  },
  {
    when: "the server refuses at first",
    happens: ["the server refuses", "buy", "pay", "restart", "the server is well", "wait"],
  },
  { when: "the answer gets lost", happens: ["answers get lost", "buy", "pay", "the server is well", "wait"] },
  {
    when: "it gets lost and the client closes",
    happens: ["answers get lost", "buy", "pay", "the server is well", "restart", "wait"],
  },
  {
    when: "it gets lost and somebody else comes",
    happens: ["answers get lost", "buy", "pay", "the server is well", "Bob signs in", "wait", "Ann signs in"],
  },
  {
    when: "it is credited before the store brings it again",
    happens: [
      "the server is down",
      ...(["buy", "pay", "the server is well", "the store is slow", "restart", "buy"] as const),
      "the store brings it again",
    ],
  },
])(
  "what is paid in the store is credited once, to whom and where it was ordered, when $when",
  async (row) => {
    for (const step of row.happens) await steps[step]();
    expect([...credited.values()]).toEqual(row.credits ?? [ann]);
    expect(client.PurchaseJournal.Instance.state.map(({ state }) => state)).toEqual(row.left ?? []);
    // An order that stays would be brought, and block the product, for ever.
    expect(orders.filter(({ isPaid }) => isPaid)).toHaveLength(row.left?.includes("refused") ? 1 : 0);
  },
);

test("a credit that the server accepted is not sent again, however slow the store is", async () => {
  const happens = ["the server is down", "buy", "pay", "the server is well", "the store is slow"] as const;
  for (const step of happens) await steps[step]();
  await steps.restart();
  const asked = requests;
  await steps.restart();
  await steps["the store brings it again"]();
  expect(requests).toBe(asked);
  expect(orders).toEqual([]);
});

test("what is paid while nobody is signed in stays with the store until somebody is", async () => {
  buy();
  client.signedOut.send();
  client.AppContext.profile = {};
  await steps.pay();
  expect(orders).toHaveLength(1);
  await steps["Ann signs in"]();
  expect([...credited.values()]).toEqual([ann]);
  expect(orders).toEqual([]);
});

test("what was paid before the device forgot everything needs no second payment", async () => {
  orders = [{ isPaid: true }];
  client.products.register([product]);
  await pass(1);
  expect(credited.size).toBe(0);
  buy();
  await pass(1);
  expect([...credited.values()]).toEqual([ann]);
  expect(orders).toEqual([]);
});

test.each([
  { stored: { paidAt: "2026-01-01T00:00:00.000Z" }, state: "paid" },
  { stored: { hasFailed: true }, state: "failed" },
  { stored: {}, state: "ordered" },
])("a purchase of an earlier version is $state", async ({ stored, state }) => {
  buy();
  const [key] = Object.keys(localStorage);
  const { state: _, since: __, ...purchase } = JSON.parse(localStorage.getItem(key!)!);
  localStorage.setItem(key!, JSON.stringify({ ...purchase, ...stored }));
  client.PurchaseJournal.Instance.refresh();
  expect(client.PurchaseJournal.Instance.state).toMatchObject([{ state }]);
});
