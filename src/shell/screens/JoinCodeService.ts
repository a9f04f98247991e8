import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const checkJoinCode = graphql(`
  query checkJoinCode($code: String!) {
    checkJoinCode(code: $code) {
      id
      code
      name
      description
      updatedAt
      createdAt
      orgId
      terms
    }
  }
`);

const subscribeJoinCode = graphql(`
  mutation subscribeJoinCode($code: String!) {
    subscribeJoinCode(code: $code) {
      result
      error
    }
  }
`);

/** An invitation to an org. */
export type JoinCode = NonNullable<ResultOf<typeof checkJoinCode>["checkJoinCode"]>;

export class JoinCodeService extends UserDataService {
  readonly itemQuery = checkJoinCode;

  static get Instance(): JoinCodeService {
    return instanceOf(JoinCodeService);
  }

  /** Never from the cache: a code can become valid. */
  checkCode(code: string) {
    return this.singleNoCache({ code }, undefined, checkJoinCode);
  }

  subscribeCode(code: string) {
    return this.mutateNoRefetch({ code }, subscribeJoinCode);
  }
}
