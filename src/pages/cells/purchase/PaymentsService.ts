/*
 * Carries the card payment requests to the server: finding the customer, creating one from a card
 * token, and charging. Each method unwraps the answer to the single field its operation asks for
 * and leaves judging it to the caller. Failures are not caught here, so they reach the caller as
 * rejected promises.
 */
import { graphql, type VariablesOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";
import { UserDataService } from "../../../core/server/UserDataService";

const paymentsRetrieveCustomer = graphql(`
  query paymentsRetrieveCustomer($org: Uuid!) {
    paymentsRetrieveCustomer(org: $org) { id result message payload }
  }
`);
const paymentsCreateCustomer = graphql(`
  mutation paymentsCreateCustomer($token: String!, $email: String!, $org: Uuid!) {
    paymentsCreateCustomer(token: $token, email: $email, org: $org) { id result error }
  }
`);
const doStripePurchase = graphql(`
  mutation doStripePurchase(
    $org: Uuid!, $amount: Float!, $account: String!, $ccy: String!, $billing: String!, $tracker: Uuid!,
    $body: String!, $email: String!, $tokenId: String!, $customerId: String!
  ) {
    doStripePurchase(
      org: $org, amount: $amount, account: $account, ccy: $ccy, billing: $billing, tracker: $tracker, body: $body,
      email: $email, tokenId: $tokenId, customerId: $customerId
    ) { status }
  }
`);

/**
 * The mutation requires org, yet callers do not pass it, here or in the other methods. Supplying
 * it is left to the base class.
 */
type CardPurchase = Omit<VariablesOf<typeof doStripePurchase>, "org">;

/** Payments by card. The server keeps the customer and charges the card. */
export class PaymentsService extends UserDataService {
  static readonly doStripePurchase = "doStripePurchase";
  static readonly paymentsCreateCustomer = "paymentsCreateCustomer";
  static readonly paymentsRetrieveCustomer = "paymentsRetrieveCustomer";

  static get Instance(): PaymentsService {
    return instanceOf(PaymentsService);
  }

  /** Never from the cache: a card that was replaced must not be offered again. */
  async retrieveCustomer() {
    const { data } = await this.queryNoCache(paymentsRetrieveCustomer);
    return data.paymentsRetrieveCustomer;
  }

  /**
   * Takes the token that Stripe made from the card, not the card's number. CardDetailsForm treats
   * an answer without an id as a failure.
   */
  async createCustomer(email: string, token: string) {
    const { data } = await this.mutateNoRefetch({ token, email }, paymentsCreateCustomer);
    return data.paymentsCreateCustomer;
  }

  /**
   * A resolved call is not yet a paid one: the status can also be "declined". A rejected call
   * leaves open whether the card was charged.
   */
  async confirmPurchase(purchase: CardPurchase) {
    const { data } = await this.mutateNoRefetch(purchase, doStripePurchase);
    return data.doStripePurchase;
  }
}
