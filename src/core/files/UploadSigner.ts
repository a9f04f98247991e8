import { AttachmentModel, type UploadGrant } from "./AttachmentModel";

/** The client holds no key of the storage: the server signs each request of an upload. */
export const UploadSigner = {
  /** Rejects with the server's whole reply when it refuses. */
  async signRequest({ id, org }: UploadGrant, dateStamp: string, stringToSign: string): Promise<string> {
    const reply = await new AttachmentModel().signUpload({
      org,
      grantId: id,
      dateStamp,
      request: stringToSign,
    });
    const answer = reply.data?.uploadSignRequest;
    if (!answer?.signature || answer.error) return Promise.reject(reply);
    return answer.signature;
  },
};
