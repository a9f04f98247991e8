export type { ProfileRecord } from "./ProfileService";
