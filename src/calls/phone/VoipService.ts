import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { UserDataService } from "../../core/server/UserDataService";

const requestCallToken = graphql(`
  mutation requestCallToken($org: Uuid!) {
    requestCallToken(org: $org) {
      ttl
      token
      identity
    }
  }
`);

const retrieveVoipPrice = graphql(`
  query retrieveVoipPrice($org: Uuid!, $destinationAddress: String!) {
    retrieveVoipPrice(org: $org, destinationAddress: $destinationAddress) {
      destination
      service
      price
      ccy
      origin
      destinationIso
      destinationCountry
      originIso
      originCountry
      result
    }
  }
`);

export type CallToken = NonNullable<ResultOf<typeof requestCallToken>["requestCallToken"]>;
export type VoipPriceReply = Reply<ResultOf<typeof retrieveVoipPrice>>;

/** What the platform adds to telephone calls: the right to place them, and their prices. */
export class VoipService extends UserDataService {
  static readonly token = "requestCallToken";
  static readonly price = "retrieveVoipPrice";

  getToken(): Promise<Reply<ResultOf<typeof requestCallToken>>> {
    return this.mutateNoRefetch({}, requestCallToken);
  }

  /** A price once asked for comes from the cache. */
  getPrice(destination: string): Promise<VoipPriceReply> {
    return this.single({ destinationAddress: destination }, undefined, retrieveVoipPrice);
  }
}
