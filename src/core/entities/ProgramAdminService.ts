import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

/** One run of a program kind, as lists have it. */
export type ListedProgram = NonNullable<ResultOf<ProgramAdminService["listQuery"]>["programs"]>[number];

/** The dated runs of an org's program kinds. */
export class ProgramAdminService extends AdminDataService {
  override readonly path = "programs";

  override readonly listQuery = adminGraphql(`
    query adminPrograms($org: Uuid!) {
      programs(org: $org) {
        name
        id
        status
        startDate
        programKind
        mode
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query adminProgram($org: Uuid!, $query: String) {
      programs(org: $org, query: $query) {
        name
        id
        handle
        document
        createdAt
        updatedAt
        status
        duration
        startDate
        programKind
        mode
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createProgram($org: Uuid!) {
      createProgram(org: $org) {
        result
        id
      }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateProgram(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $document: String
      $handle: String
      $status: String
      $startDate: LocalDate
      $mode: String
      $programKind: Uuid
    ) {
      updateProgram(
        org: $org
        id: $id
        name: $name
        document: $document
        handle: $handle
        status: $status
        startDate: $startDate
        mode: $mode
        programKind: $programKind
      ) {
        result
        id
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteProgram($org: Uuid!, $id: Uuid!) {
      deleteProgram(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): ProgramAdminService {
    return instanceOf(ProgramAdminService);
  }
}
