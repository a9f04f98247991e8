/** Purchases. No money moves. */
import { randomInt, randomUUID } from "node:crypto";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

/** The end of the card that is good until it is charged. */
const emptyCard = "0341";

type Purchase = { amount: number; account: string };

export const paymentOperations: Operations = {
  paymentsRetrieveCustomer(_: unknown, { platform, person }: Caller) {
    const customer = platform.paymentCustomers.get(person.id);
    if (!customer) return { id: null, result: false, message: "There is no customer", payload: null };
    return { id: customer.id, result: true, payload: JSON.stringify({ data: [{ last4: customer.last4 }] }) };
  },

  paymentsCreateCustomer({ token }: { token: string }, { platform, person }: Caller) {
    const last4 = /^tok_(\d{4})$/.exec(token)?.[1];
    if (!last4) return { result: false, error: "The card's token is not known" };
    const id = `cus_${randomUUID()}`;
    platform.paymentCustomers.set(person.id, { id, last4 });
    return { id, result: true };
  },

  doStripePurchase(purchase: Purchase & { customerId: string }, { platform, person }: Caller) {
    const customer = platform.paymentCustomers.get(person.id);
    const isGood = customer?.id === purchase.customerId && customer.last4 !== emptyCard;
    if (!isGood || !(purchase.amount > 0)) return { status: "failed" };
    const { amount, account } = purchase;
    platform.purchases.set(randomUUID(), { personId: person.id, amount, account });
    return { status: "ok" };
  },

  /** The same signature is the same purchase, sent again because no answer came. */
  doInAppPurchase(purchase: Purchase & { signature?: string }, { platform, person }: Caller) {
    const { amount, account, signature = randomUUID() } = purchase;
    if (!(amount > 0)) return { status: "failed", message: "The amount is missing" };
    platform.purchases.set(signature, { personId: person.id, amount, account });
    return { status: "ok" };
  },

  configureCallerId({ phoneNumber }: { phoneNumber: string }) {
    if (!/^\+?[\d\s().-]{6,}$/.test(phoneNumber))
      return { result: false, error: "This is not a phone number" };
    return { result: true, code: String(randomInt(100_000, 1_000_000)), sid: randomUUID() };
  },
};
