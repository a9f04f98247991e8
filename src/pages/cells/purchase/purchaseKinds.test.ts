import { expect, test } from "vitest";
import { faultySetting } from "../faultySetting";
import { purchaseKinds } from "./purchaseKinds";

const tracker = "5457501a-3bd1-2449-945e-a30f1c0ffee0";

const complete = { tracker, account: "calls", currency: "eur", stripeKey: "pk" };

test.each([
  { products: [{ amount: "12.50" }], options: {}, fault: undefined },
  {
    products: [{ amount: 10 }, { amount: "€12" }],
    options: {},
    fault: { setting: "products", showsRest: true },
  },
  { products: [{ label: "Free" }], options: {}, fault: { setting: "products", showsRest: false } },
  {
    products: [{ label: "Free" }, { amount: 10 }],
    options: { account: "" },
    fault: { setting: "options.account" },
  },
  { products: [{ amount: 10 }], options: { tracker: "payments" }, fault: { setting: "options.tracker" } },
  { products: [{ amount: 10 }], options: { tracker: undefined }, fault: { setting: "options.tracker" } },
])("nothing is sold that can't be credited: $products, $options", ({ products, options, fault }) => {
  const cell = {
    products: products.map((each) => ({ id: "a", ...each })),
    options: { ...complete, ...options },
  };
  for (const kind of [purchaseKinds.stripe, purchaseKinds.purchase]) {
    const found = faultySetting(cell, kind, {});
    if (fault) expect(found).toMatchObject(fault);
    else expect(found).toBeUndefined();
  }
});

test("the phone's store sells only what it knows by its id", () => {
  const cell = { products: [{ label: "Top up", amount: 4 }], options: complete };
  expect(faultySetting(cell, purchaseKinds.purchase, {})).toMatchObject({
    setting: "products",
    showsRest: false,
  });
  expect(faultySetting(cell, purchaseKinds.stripe, {})).toBeUndefined();
});

test("a card is charged in a currency that its owner can read", () => {
  const inCurrency = (currency?: string) =>
    faultySetting(
      { products: [{ amount: 10 }], options: { ...complete, currency } },
      purchaseKinds.stripe,
      {},
    );
  expect([undefined, "€", "EUR"].map((currency) => inCurrency(currency)?.setting)).toEqual([
    "options.currency",
    "options.currency",
    undefined,
  ]);
});
