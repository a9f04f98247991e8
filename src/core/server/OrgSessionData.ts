export type { OrgSessionData } from "./orgSessionDocument";
