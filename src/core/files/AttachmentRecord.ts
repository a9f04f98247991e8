export type { AttachmentRecord } from "./AttachmentModel";
