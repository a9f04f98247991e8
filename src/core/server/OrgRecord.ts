export type { OrgRecord } from "./orgSessionDocument";
