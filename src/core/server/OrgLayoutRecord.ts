export type { OrgLayoutRecord } from "./orgSessionDocument";
