import { graphql } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";
import { UserDataService } from "../../../core/server/UserDataService";

const configureCallerId = graphql(`
  mutation configureCallerId($org: Uuid!, $phoneNumber: String!) {
    configureCallerId(org: $org, phoneNumber: $phoneNumber) { code sid result error }
  }
`);

/** The number that others see when a member calls them through the platform. */
export class CallerIdService extends UserDataService {
  static get Instance(): CallerIdService {
    return instanceOf(CallerIdService);
  }

  /** The server then calls the number and asks for the code of the answer. */
  async setCallerId(phoneNumber: string) {
    const { data } = await this.mutateNoRefetch({ phoneNumber }, configureCallerId);
    return data.configureCallerId;
  }
}
