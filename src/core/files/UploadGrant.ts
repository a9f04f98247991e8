export type { UploadGrant } from "./AttachmentModel";
