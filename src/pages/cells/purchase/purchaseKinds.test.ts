import { expect, test } from "vitest";
import { faultySetting } from "../faultySetting";
import { purchaseKinds } from "./purchaseKinds";

const tracker = "5457501a-3bd1-2449-945e-a30f1c0ffee0";

test.each([
  { products: [{ amount: "12.50" }], options: { tracker }, fault: undefined },
  { products: [{ amount: 10 }, { amount: "€12" }], options: { tracker }, fault: "products" },
  { products: [{ label: "Free" }], options: { tracker }, fault: "products" },
  { products: [{ amount: 10 }], options: { tracker: "payments" }, fault: "options.tracker" },
  { products: [{ amount: 10 }], options: {}, fault: "options.tracker" },
])("nothing is sold that can't be credited: $products, $options", ({ products, options, fault }) => {
  const cell = { products, options: { ...options, stripeKey: "pk" } };
  for (const kind of [purchaseKinds.stripe, purchaseKinds.purchase]) {
    expect(faultySetting(cell, kind, {})?.setting).toBe(fault);
  }
});
