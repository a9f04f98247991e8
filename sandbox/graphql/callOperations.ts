/** Telephone calls: the right to place them, and their prices. */
import { randomUUID } from "node:crypto";
import type { Operations } from "./endpoint";

/**
 * The first matching prefix wins, so the order counts. The empty prefix matches every number and
 * must stay last, or the rows after it would never be reached.
 */
const prices: [prefix: string, country: string, price: number][] = [
  ["49", "DE", 0.02],
  ["34", "ES", 0.03],
  ["46", "SE", 0.03],
  ["44", "GB", 0.03],
  ["1", "US", 0.01],
  ["", "", 0.35],
];

export const callOperations: Operations = {
  requestCallToken: (_: unknown, { person }) => ({ ttl: 3600, token: randomUUID(), identity: person.id }),

  retrieveVoipPrice({ destinationAddress }: { destinationAddress: string }) {
    const digits = destinationAddress.replace(/\D/g, "");
    // "+34 600 000 000" becomes "34600000000" and gives ES at 0.03. The empty prefix guarantees a
    // match, and fewer than seven digits make result false.
    const [, destinationIso, price] = prices.find(([prefix]) => digits.startsWith(prefix))!;
    return { destination: destinationAddress, destinationIso, price, ccy: "EUR", result: digits.length > 6 };
  },
};
