import { AdminDataService } from "../server/AdminDataService";
import type { ReadOptions, Reply } from "../server/GraphClient";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const allKinds = adminGraphql(`
  query programKindsWithDocuments($org: Uuid!) {
    programKinds(org: $org) {
      name
      id
      handle
      status
      document
      duration
      color
      sku
      createdAt
      updatedAt
      programGroup
      parentId
    }
  }
`);

/** A kind of program with its plan. */
export type KindWithDocument = NonNullable<ResultOf<typeof allKinds>["programKinds"]>[number];

/** The kinds of program that an org runs, for those who write them. */
export class ProgramKindService extends AdminDataService {
  override readonly path = "programKinds";

  override readonly listQuery = adminGraphql(`
    query programKinds($org: Uuid!) {
      programKinds(org: $org) {
        name
        id
        status
        duration
        handle
        color
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query programKind($org: Uuid!, $query: String) {
      programKinds(org: $org, query: $query) {
        name
        id
        handle
        status
        document
        duration
        color
        sku
        logoId
        description
        programGroup
        priority
        infoLink
        catalogRules
        dropGracePeriod
        signUpWindow
        parentId
        createdAt
        updatedAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createProgramKind($org: Uuid!) {
      createProgramKind(org: $org) {
        result
        id
      }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateProgramKind(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $document: String
      $color: String
      $handle: String
      $status: String
      $duration: Int
      $sku: String
      $logoId: Uuid
      $description: String
      $programGroup: String
      $priority: Int
      $infoLink: Uuid
      $catalogRules: String
      $dropGracePeriod: Int
      $signUpWindow: Int
      $parentId: Uuid
    ) {
      updateProgramKind(
        org: $org
        id: $id
        name: $name
        document: $document
        color: $color
        handle: $handle
        status: $status
        duration: $duration
        sku: $sku
        logoId: $logoId
        description: $description
        programGroup: $programGroup
        priority: $priority
        infoLink: $infoLink
        catalogRules: $catalogRules
        dropGracePeriod: $dropGracePeriod
        signUpWindow: $signUpWindow
        parentId: $parentId
      ) {
        result
        id
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteProgramKind($org: Uuid!, $id: Uuid!) {
      deleteProgramKind(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): ProgramKindService {
    return instanceOf(ProgramKindService);
  }

  /** With their documents. */
  fetchAll(options?: ReadOptions): Promise<Reply<ResultOf<typeof allKinds>>> {
    return this.queryNoUpdate(allKinds, {}, options);
  }
}
