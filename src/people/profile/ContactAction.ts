import { OrgConfig, type ProfileConfig } from "../../core/org/OrgConfig";

/** One contact button, as an org configures it. */
export type ContactAction = {
  /** "mobile", "email", "follow", "profile", "managedChannel" or "chat"; anything else gives no button. */
  action: string;
  icon?: string;
  label?: string;
  /** A condition about the shown user. */
  condition?: string;
  /** The managed channel template that "managedChannel" opens. */
  id?: string;
};

/** The buttons of a profile. Older documents list mere names, by the groups of whoever looks. */
export function contactActions(config: ProfileConfig): ContactAction[] {
  if (OrgConfig.testLegacyAction(config)) {
    return OrgConfig.actionConfigLegacy(config).map((action) => ({ action }));
  }
  return OrgConfig.actionConfig(config);
}
