import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

/** The entities that an org offers its members by name. */
export class LinksService extends UserDataService {
  override readonly listQuery = graphql(`
    query links($org: Uuid!, $entity: String) {
      links(org: $org, entity: $entity) {
        entity
        entityId
        name
      }
    }
  `);

  static get Instance(): LinksService {
    return instanceOf(LinksService);
  }
}
