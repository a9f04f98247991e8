/** The file that a field of an org document refers to. An empty record means none. */
export type AttachmentFieldValue = {
  /** Id of the uploaded file. */
  attachment?: string;
  url?: string;
  /** Id of the link between the file and the entity that is edited. */
  relation?: string;
  /** The file lies elsewhere, at `url`. */
  remote?: boolean;
};
