import { graphql, type VariablesOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";
import { UserDataService } from "../../../core/server/UserDataService";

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

export type StorePurchase = VariablesOf<typeof doInAppPurchase>;

/** Tells the server what a member bought in the phone's store. */
export class StorePurchaseService extends UserDataService {
  static get Instance(): StorePurchaseService {
    return instanceOf(StorePurchaseService);
  }

  async addPurchase(purchase: StorePurchase) {
    const { data } = await this.mutateNoRefetch(purchase, doInAppPurchase);
    return data.doInAppPurchase;
  }
}
