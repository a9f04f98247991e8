import { OrgConfig } from "../../core/org/OrgConfig";
import { asPhoneNumber } from "../../core/support/texts/phoneNumbers";
import type { UserRecord } from "../users/UserRecord";

/** How the org lets people reach this one: the number as a "tel:" address, where it is one. */
export function contactOf({ email, mobile, groups }: UserRecord) {
  const number = asPhoneNumber(mobile);
  return { email, mobile: number ? number.getURI() : undefined, template: OrgConfig.profileConfig(groups) };
}
