import { AppContext } from "../../../core/server/AppContext";
import { Log } from "../../../core/support/Log";
import { PaymentsService } from "./PaymentsService";
import { type Purchase, PurchaseJournal, type PurchaseOptions, usePurchases } from "./PurchaseJournal";
import type { CardDetails } from "./savedCard";

export type CardProduct = { label?: string; amount?: number | string };

/** "unknown": no answer came, so the card may have been charged. */
export type ChargeOutcome = "charged" | "refused" | "unknown";

/** Charges of this window whose answers may still come. */
const awaited = new Set<string>();

/**
 * Charges a card once. The server couldn't recognise a charge that is sent again, so one without an answer stays in
 * the journal until its buyer has looked at their account.
 */
export async function chargeCard(
  product: CardProduct,
  options: PurchaseOptions,
  { tokenId, customerId }: CardDetails,
): Promise<ChargeOutcome> {
  if (!navigator.onLine) return "refused";
  const journal = PurchaseJournal.Instance;
  const purchase = journal.begin(product, options);
  const { id, amount, account, ccy, billing, tracker } = purchase;
  awaited.add(id);
  try {
    const reply = await PaymentsService.Instance.confirmPurchase({
      ...{ amount, account, ccy, billing, tracker, tokenId, customerId },
      body: "Add funds",
      email: AppContext.userEmail,
    });
    journal.end(id);
    return reply?.status === "ok" ? "charged" : "refused";
  } catch (failure) {
    Log.error(failure);
    awaited.delete(id);
    // Somebody in another window may have taken it for unanswered before.
    journal.keep(purchase);
    return "unknown";
  }
}

/** The signed-in person's first charge that nobody answered. */
export const useUnansweredCharge = (): Purchase | undefined =>
  usePurchases().find(({ id, productId }) => !productId && !awaited.has(id));
