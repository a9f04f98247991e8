import { LanguageService } from "../start/LanguageService";
import { BrandConfig } from "../support/brand/BrandConfig";
import { ChannelId } from "../support/records/ChannelId";
import { currentContext } from "../support/records/currentContext";
import { Role } from "../support/records/Role";
import { LocalStore } from "../support/storage/LocalStore";
import { type OrgOptions, orgDocuments } from "./orgDocuments";
import type { ProfileRecord } from "./ProfileService";
import { sessionChanges } from "./sessionChanges";
import { signedOut } from "./sessionEvents";

const nobody = {
  profile: {} as ProfileRecord,
  role: "",
  primaryColor: "",
  secondaryColor: "",
  headerColor: "",
  navColor: "",
  fontColor: "primary",
  imageColor: "white",
  actionColor: "primary",
  wizardComplete: undefined as boolean | undefined,
  orgId: "",
  options: {} as OrgOptions,
  orgName: "",
  orgTitle: "",
  membershipStatus: "",
  externalId: "",
  title: "",
  groups: [] as string[],
  programContext: undefined as unknown,
  programDate: undefined as string | undefined,
};

let held = nobody;

function hold(changes: Partial<typeof nobody>): void {
  held = { ...held, ...changes };
  currentContext.orgId = held.orgId || undefined;
  currentContext.userId = held.profile.id ?? undefined;
  sessionChanges.announce();
}

/** Who is signed in, and in which org. Components read it through `useAppContext`. */
export class AppContext {
  static saveProgramContext(context: unknown, date: string): void {
    hold({ programContext: context, programDate: date });
  }

  static getProgramContext<Context>(): Context | undefined {
    return held.programContext as Context | undefined;
  }

  static getProgramDate(): string | undefined {
    return held.programDate;
  }

  static clearProgramContext(): void {
    hold({ programContext: undefined });
  }

  static get profile(): ProfileRecord {
    return held.profile;
  }

  static set profile(profile: ProfileRecord) {
    hold({ profile: { ...profile, locale: profile.locale || LanguageService.language() } });
  }

  static get role(): string {
    return held.role;
  }

  static set role(role: string) {
    hold({ role });
  }

  static get primaryColor(): string {
    return held.primaryColor;
  }

  static set primaryColor(primaryColor: string) {
    hold({ primaryColor });
  }

  static get secondaryColor(): string {
    return held.secondaryColor;
  }

  static set secondaryColor(secondaryColor: string) {
    hold({ secondaryColor });
  }

  static get headerColor(): string {
    return held.headerColor;
  }

  static set headerColor(headerColor: string) {
    hold({ headerColor });
  }

  static get navColor(): string {
    return held.navColor;
  }

  static set navColor(color: string | null | undefined) {
    hold({ navColor: color || "#666" });
  }

  static get fontColor(): string {
    return held.fontColor;
  }

  static set fontColor(fontColor: string) {
    hold({ fontColor });
  }

  static get imageColor(): string {
    return held.imageColor;
  }

  static set imageColor(imageColor: string) {
    hold({ imageColor });
  }

  static get wizardComplete(): boolean | undefined {
    return held.wizardComplete;
  }

  static set wizardComplete(wizardComplete: boolean) {
    if (wizardComplete) {
      for (const key of BrandConfig.wizardKeys(held.profile)) LocalStore.Instance.setGlobalItem(key, "true");
    }
    hold({ wizardComplete });
  }

  static get orgId(): string {
    return held.orgId;
  }

  static set orgId(orgId: string) {
    hold({ orgId });
  }

  static get options(): OrgOptions {
    return held.options;
  }

  /** Takes the options as the org stores them, as JSON text. */
  static set options(text: string) {
    hold({ options: orgDocuments.options(text) ?? {} });
  }

  /** The channel in which the signed-in person talks to nobody but themselves. */
  static get selfChannel(): string | undefined {
    return ChannelId.xorUid(held.orgId, AppContext.userId);
  }

  static get orgName(): string {
    return held.orgName;
  }

  static set orgName(name: string | null | undefined) {
    hold({ orgName: name ?? "" });
  }

  static get orgTitle(): string {
    return held.orgTitle;
  }

  static set orgTitle(title: string | null | undefined) {
    hold({ orgTitle: title ?? "" });
  }

  static get membershipStatus(): string {
    return held.membershipStatus;
  }

  static set membershipStatus(status: string | null | undefined) {
    hold({ membershipStatus: status ?? "" });
  }

  static get externalId(): string {
    return held.externalId;
  }

  static set externalId(id: string | null | undefined) {
    hold({ externalId: id ?? "" });
  }

  static get title(): string {
    return held.title;
  }

  static set title(title: string | null | undefined) {
    hold({ title: title ?? "" });
  }

  static get userName(): string {
    return held.profile.name ?? "";
  }

  static get userId(): string {
    return held.profile.id ?? "";
  }

  static get userEmail(): string {
    return held.profile.email ?? "";
  }

  static get boldColor(): string {
    return held.actionColor === "primary" ? held.primaryColor : held.secondaryColor;
  }

  static get actionColor(): string {
    return held.actionColor;
  }

  static set actionColor(actionColor: string) {
    hold({ actionColor });
  }

  static get isAdmin(): boolean {
    return held.role === Role.Admin;
  }

  static get notAdmin(): boolean {
    return !AppContext.isAdmin;
  }

  /** Handles of the groups that the person belongs to in the current org. */
  static get groups(): string[] {
    return held.groups;
  }

  static set groups(groups: string[] | null | undefined) {
    hold({ groups: groups ?? [] });
  }
}

signedOut.listen(() => hold(nobody));
