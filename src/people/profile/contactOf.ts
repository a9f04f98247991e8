import { OrgConfig } from "../../core/org/OrgConfig";
import { phoneOf } from "../users/phoneOf";
import type { UserRecord } from "../users/UserRecord";

/** How the org lets people reach this one: the number as a "tel:" address, where it is one. */
export function contactOf({ email, mobile, groups }: UserRecord) {
  return { email, mobile: phoneOf(mobile)?.getURI(), template: OrgConfig.profileConfig(groups) };
}
