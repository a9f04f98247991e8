import { OutboxRefusal, taken } from "../../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../../core/outbox/OutboxSender";
import type { Purchase } from "./PurchaseJournal";
import { StorePurchaseService } from "./StorePurchaseService";

/** Has credited what the phone's store took money for. */
export const purchaseSender = new OutboxSender<Purchase>("purchase", async ({ content }) => {
  const reply = await taken(StorePurchaseService.Instance.addPurchase(content));
  if (reply?.status !== "ok") throw new OutboxRefusal(`Not credited: ${reply?.message}`);
});
