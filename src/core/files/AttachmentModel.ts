import { graphql, type ResultOf } from "../server/graphql";
import { UserDataService } from "../server/UserDataService";

const attachmentQuery = graphql(`
  query attachment($org: Uuid!, $id: String!) {
    attachment(org: $org, id: $id) {
      id
      userId
      updatedAt
      createdAt
      url
      fileName
      displayName
      asyncStatus
      contentType
      contentLength
    }
  }
`);

const grantMutation = graphql(`
  mutation requestUploadGrant($org: Uuid!, $fileName: String!, $contentLength: Long!, $contentType: String!) {
    requestUploadGrant(
      org: $org
      fileName: $fileName
      contentLength: $contentLength
      contentType: $contentType
    ) {
      grant
      policy
      url
      key
      id
      awsKey
      region
      bucket
    }
  }
`);

const signMutation = graphql(`
  mutation uploadSignRequest($org: Uuid!, $dateStamp: String!, $request: String!, $grantId: String!) {
    uploadSignRequest(org: $org, dateStamp: $dateStamp, request: $request, grantId: $grantId) {
      dateStamp
      signature
      error
      message
    }
  }
`);

const statusMutation = graphql(`
  mutation updateAttachmentStatus($org: Uuid!, $id: Uuid!, $status: String!) {
    updateAttachmentStatus(org: $org, id: $id, status: $status)
  }
`);

/** A stored file. */
export type AttachmentRecord = NonNullable<ResultOf<typeof attachmentQuery>["attachment"]>;

/** What a grant is asked for. */
export type GrantRequest = { org: string; fileName: string; contentLength: number; contentType: string };

/** Leave to store one file. Its id is that of the new attachment. */
export type UploadGrant = {
  id: string;
  /** The org in which the upload began. It stays there, whatever org is open when it ends. */
  org: string;
  /** The file is stored under this prefix. */
  key: string;
  bucket: string;
  region: string;
  /** The access key under which the server signs. */
  awsKey: string;
  url?: string | null;
  grant: unknown;
  policy: unknown;
};

/**
 * Reads attachments, and asks for what an upload needs from the server. An upload judges the answers itself: it tries
 * again for as long as none comes, and ends where one lacks what it needs.
 */
export class AttachmentModel extends UserDataService {
  override readonly itemQuery = attachmentQuery;

  /** Found ones stay in `attachmentCache`; one that isn't there yet can come. */
  find(id: string) {
    return this.singleNoCache({ id }, {}, attachmentQuery);
  }

  getGrant(file: GrantRequest) {
    return this.client.mutate({ mutation: grantMutation, variables: file });
  }

  /** Throws when the reply holds no usable grant. */
  processGrant(reply: { data: ResultOf<typeof grantMutation> }, org: string): UploadGrant {
    const grant = reply.data?.requestUploadGrant;
    if (!grant?.id || !grant.key || !grant.bucket || !grant.region || !grant.awsKey) {
      throw new Error("The server granted no upload");
    }
    return {
      ...(grant as UploadGrant),
      org,
      grant: JSON.parse(grant.grant ?? "null"),
      policy: JSON.parse(grant.policy ?? "null"),
    };
  }

  signUpload(request: { org: string; grantId: string; dateStamp: string; request: string }) {
    return this.client.mutate({ mutation: signMutation, variables: request });
  }

  updateStatus({ id, org }: UploadGrant, status: string) {
    return this.mutateNoRefetch({ org, id, status }, statusMutation);
  }
}
