/** What the member and the server need of a card. */
export type CardDetails = { customerId: string; last4?: string; tokenId: string };

/** In place of a token: the server takes the card that it has. */
const useSavedCard = "customerId";

type SavedCustomer = { id?: string | null; result?: boolean | null; payload?: string | null };

/** The first card that the server keeps for the member. */
export function savedCard(customer: SavedCustomer | null | undefined): CardDetails | undefined {
  if (!customer?.result || !customer.id || !customer.payload) return undefined;
  try {
    const [card] = JSON.parse(customer.payload)?.data ?? [];
    return card && { customerId: customer.id, last4: card.last4, tokenId: useSavedCard };
  } catch {
    return undefined;
  }
}
