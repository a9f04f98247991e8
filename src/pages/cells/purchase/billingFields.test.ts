import { expect, test } from "vitest";
import { billingFields, isGiven, rememberedBilling } from "./billingFields";

test("an address in France is whole without a state", () => {
  const address = { address_line1: "12 rue Mercière", address_city: "Lyon", address_zip: "69002" };
  const billing = { ...rememberedBilling(), ...address, name: "Zoé Noël", address_country: "France" };
  expect(billingFields.every(({ key }) => isGiven(billing, key))).toBe(true);
  expect(isGiven({ ...billing, address_zip: " " }, "address_zip")).toBe(false);
});
