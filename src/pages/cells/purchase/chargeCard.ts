import { useEffect, useState } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { Log } from "../../../core/support/Log";
import { newUuid } from "../../../core/support/records/ids";
import { PaymentsService } from "./PaymentsService";
import { type Purchase, PurchaseJournal, type PurchaseOptions, usePurchases } from "./PurchaseJournal";
import type { CardDetails } from "./savedCard";

export type CardProduct = { label?: string; amount?: number | string };

/** "unknown": no answer says what became of it, so the card may have been charged. */
type ChargeOutcome = "charged" | "refused" | "unknown";

/** A charge holds its lock until it is answered, or its window is gone. Older phones have no locks, and only one window. */
const withLock = <Result>(id: string, act: () => Promise<Result>): Promise<Result> =>
  navigator.locks ? navigator.locks.request(`charge ${id}`, act) : act();

/**
 * Charges a card once. The server couldn't recognise a charge that is sent again, so one without an answer stays in
 * the journal until its buyer has looked at their account.
 */
export async function chargeCard(
  product: CardProduct,
  options: PurchaseOptions,
  card: CardDetails,
): Promise<ChargeOutcome> {
  if (!navigator.onLine) return "refused";
  const id = newUuid();
  // Other windows ask for the lock as soon as they read of the purchase.
  return withLock(id, () => charge(PurchaseJournal.Instance.begin(product, options, id), card));
}

async function charge(
  { id, amount, account, ccy, billing, tracker }: Purchase,
  { tokenId, customerId }: CardDetails,
): Promise<ChargeOutcome> {
  try {
    const reply = await PaymentsService.Instance.confirmPurchase({
      ...{ amount, account, ccy, billing, tracker, tokenId, customerId },
      body: "Add funds",
      email: AppContext.userEmail,
    });
    if (!reply?.status) return "unknown";
    PurchaseJournal.Instance.end(id);
    return reply.status === "ok" ? "charged" : "refused";
  } catch (failure) {
    Log.error(failure);
    // The card can have been charged before the server failed, also where it answers with an error.
    return "unknown";
  }
}

/** The signed-in person's first charge without an answer. `isLost`: none can come any more. */
export function useOpenCharge() {
  const charge = usePurchases().find(({ productId }) => !productId);
  const id = charge?.id;
  const [lost, setLost] = useState<string>();
  useEffect(() => {
    if (id) void withLock(id, async () => setLost(id));
  }, [id]);
  return charge && { ...charge, isLost: charge.id === lost };
}
