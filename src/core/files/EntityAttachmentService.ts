import type { Reply } from "../server/GraphClient";
import { graphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";
import { UserDataService } from "../server/UserDataService";

const findAttachmentByEntity = graphql(`
  query findAttachmentByEntity($org: Uuid!, $id: Uuid!) {
    findAttachmentByEntity(org: $org, id: $id) {
      id
      entityId
      entityType
      attachmentId
    }
  }
`);

/** Which attachments belong to a record such as a wiki page, for members. */
export class EntityAttachmentService extends UserDataService {
  static get Instance(): EntityAttachmentService {
    return instanceOf(EntityAttachmentService);
  }

  attachmentsByEntity(id: string): Promise<Reply<ResultOf<typeof findAttachmentByEntity>>> {
    return this.singleNoCache({ id }, undefined, findAttachmentByEntity);
  }
}
