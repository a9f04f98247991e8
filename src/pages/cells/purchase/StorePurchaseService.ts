import { S3UploadConfig } from "../../../core/files/S3UploadConfig";
import { OutboxRefusal, taken } from "../../../core/outbox/OutboxRefusal";
import { graphql } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";
import { UserDataService } from "../../../core/server/UserDataService";
import type { Purchase } from "./PurchaseJournal";

const doInAppPurchase = graphql(`
  mutation doInAppPurchase(
    $org: Uuid!, $transactionId: String!, $amount: Float!, $account: String!, $ccy: String!, $billing: String!,
    $tracker: Uuid!, $body: String!, $signature: String
  ) {
    doInAppPurchase(
      org: $org, transactionId: $transactionId, amount: $amount, account: $account, ccy: $ccy, billing: $billing,
      tracker: $tracker, body: $body, signature: $signature
    ) { status message }
  }
`);

/** Nothing settles how a server says yes, and what is taken for a no is sent again. */
const no = /fail|refus|declin|reject|denied|error|invalid|\bnot?\b/i;

/** Tells the server what a member bought in the phone's store. */
export class StorePurchaseService extends UserDataService {
  static get Instance(): StorePurchaseService {
    return instanceOf(StorePurchaseService);
  }

  /**
   * The same purchase has the same signature each time, by which the server knows it again. Rejects with an
   * `OutboxRefusal` where the server says no.
   */
  async addPurchase({ orgId, productId = "", paidAt, amount, account, ccy, billing, tracker }: Purchase) {
    const purchase = {
      ...{ org: orgId, transactionId: productId, amount, account, ccy, billing, tracker },
      body: "Add funds",
      signature: await S3UploadConfig.sha([amount, paidAt, productId].join(";")),
    };
    const { data } = await taken(this.mutateNoRefetch(purchase, doInAppPurchase));
    const reply = data.doInAppPurchase;
    if (no.test(reply?.status ?? "")) throw new OutboxRefusal(`Not credited: ${reply?.message}`);
  }
}
