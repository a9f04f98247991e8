import type { Theme } from "@mui/material";
import { NativeBridge } from "../device/NativeBridge";
import { BrandConfig } from "../support/brand/BrandConfig";
import { Role } from "../support/records/Role";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppContext } from "./AppContext";
import type { OrgRecord } from "./orgSessionDocument";
import { sessionChanges } from "./sessionChanges";
import { orgStarted, signedOut } from "./sessionEvents";
import { themeSlot } from "./themeSlot";

/** Applies an org to the client and holds the two themes made of its colours. */
export class OrgSession {
  static readonly DefaultColor = "#888";
  static readonly DefaultSecondary = "#BBB";
  private static colors = OrgSession.plainColors();
  private static themes: { theme?: Theme; header?: Theme } = {};

  /** The theme of the page. */
  static get theme(): Theme {
    const { primary, secondary } = OrgSession.colors;
    OrgSession.themes.theme ??= themeSlot.value.createTheme(primary, secondary);
    return OrgSession.themes.theme;
  }

  /** The theme of the bars. */
  static get header(): Theme {
    const { header, secondary } = OrgSession.colors;
    OrgSession.themes.header ??= themeSlot.value.createTheme(header, secondary);
    return OrgSession.themes.header;
  }

  static start(org: OrgRecord): void {
    AppContext.orgName = org.name;
    AppContext.orgTitle = org.displayName || org.name;
    AppContext.role = org.role || Role.User;
    AppContext.options = org.options ?? "";
    AppContext.actionColor = org.actionColor || "primary";
    AppContext.membershipStatus = org.externalStatus;
    AppContext.externalId = org.externalId;
    AppContext.title = org.title;
    AppContext.wizardComplete = BrandConfig.isWizardComplete(AppContext.profile);

    const primary = org.primaryColor || OrgSession.DefaultColor;
    const secondary = org.secondaryColor || OrgSession.DefaultSecondary;
    const header = org.headerColor || primary;
    AppContext.primaryColor = primary;
    AppContext.headerColor = header;
    AppContext.secondaryColor = secondary;
    AppContext.fontColor = OrgSession.fontColor("primary", org.fontColor);
    AppContext.imageColor = OrgSession.imageColor(BrandConfig.Light, org.imageColor);
    AppContext.navColor = org.navColor;

    OrgSession.paint({
      primary: hexOr(OrgSession.DefaultColor, primary),
      secondary: hexOr(OrgSession.DefaultSecondary, secondary),
      header: hexOr(OrgSession.DefaultColor, header),
    });
    // The next start shows its first screen in these colours, before any org is loaded.
    const { colors } = OrgSession;
    LocalStore.Instance.setOrgItem(StorageKeys.primaryColor, colors.header);
    LocalStore.Instance.setOrgItem(StorageKeys.secondaryColor, colors.secondary);
    LocalStore.Instance.setOrgItem(StorageKeys.colorTheme, org.imageColor || BrandConfig.Light);
    setTimeout(() => NativeBridge.setStatusBarColor(colors.header, org.imageColor === BrandConfig.Dark));

    orgStarted.send(AppContext.orgId);
  }

  /** An org may have stored the key of an edition where a colour theme is meant. */
  static imageColor(standard: string, value: string | null | undefined): string {
    return !value || value === "lumaro" || value === "hobrix" ? standard : value;
  }

  /** "light" and "dark" are no colours of the palette. What is no colour at all could bring rules of its own. */
  static fontColor(standard: string, value: string | null | undefined): string {
    const isColor = value && /^(#[\da-f]{3,8}|[a-z]+)$/i.test(value);
    return !isColor || value === "light" || value === "dark" ? standard : value;
  }

  static reset(): void {
    OrgSession.paint(OrgSession.plainColors());
  }

  private static plainColors() {
    const { DefaultColor, DefaultSecondary } = OrgSession;
    return { primary: DefaultColor, secondary: DefaultSecondary, header: DefaultColor };
  }

  private static paint(colors: ReturnType<typeof OrgSession.plainColors>): void {
    const known = OrgSession.colors;
    const same =
      known.primary === colors.primary &&
      known.secondary === colors.secondary &&
      known.header === colors.header;
    if (same) return;
    OrgSession.colors = colors;
    OrgSession.themes = {};
    sessionChanges.announce();
  }
}

signedOut.listen(() => OrgSession.reset());

function hexOr(standard: string, color: string): string {
  return /^#([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i.test(color) ? color : standard;
}
