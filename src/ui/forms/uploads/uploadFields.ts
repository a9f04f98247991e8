export { default as AttachmentField } from "./AttachmentField";
export { default as AttachmentIdField } from "./AttachmentIdField";
