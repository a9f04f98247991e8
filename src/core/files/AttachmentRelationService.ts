import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const addMutation = adminGraphql(`
  mutation createAttachmentRelation(
    $org: Uuid!
    $attachmentId: Uuid!
    $entityId: Uuid!
    $entityType: String!
  ) {
    createAttachmentRelation(
      org: $org
      attachmentId: $attachmentId
      entityId: $entityId
      entityType: $entityType
    ) {
      result
      error
      records
      id
    }
  }
`);

const deleteMutation = adminGraphql(`
  mutation deleteAttachmentRelation($org: Uuid!, $id: Uuid!) {
    deleteAttachmentRelation(org: $org, id: $id) {
      result
      error
      records
    }
  }
`);

const findQuery = adminGraphql(`
  query findAttachmentsBy($org: Uuid!, $entityId: Uuid, $entityType: String) {
    findAttachmentsBy(org: $org, entityId: $entityId, entityType: $entityType) {
      id
      entityId
      entityType
      attachmentId
    }
  }
`);

/** Links stored files to other entities of the org. Removing a link leaves the file. */
export class AttachmentRelationService extends AdminDataService {
  override readonly path = "findAttachmentsBy";

  static get Instance(): AttachmentRelationService {
    return instanceOf(AttachmentRelationService);
  }

  /** Answers with the id of the relation. */
  addReleation(attachmentId: string, entityId: string, entityType: string): Promise<string | undefined> {
    return this.addOnce({ attachmentId, entityId, entityType }, addMutation, async (here) => {
      const { data } = await here.attachmentsByEntityType(entityId, entityType);
      const alike = data.findAttachmentsBy?.filter((relation) => relation.attachmentId === attachmentId);
      return (alike ?? []).map(({ id }) => id);
    });
  }

  attachmentsByEntity(entityId: string) {
    return this.attachmentsByEntityType(entityId);
  }

  attachmentsByEntityType(entityId?: string, entityType?: string) {
    return this.queryNoUpdate(findQuery, { entityId, entityType }, { fetchPolicy: "no-cache" });
  }

  deleteAttachment(id: string) {
    return this.mutateNoRefetch({ id }, deleteMutation);
  }
}
