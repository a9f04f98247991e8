import type { MenuEntry, ResolvedMenuEntry } from "../../shell/routes/MenuEntry";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppContext } from "./AppContext";
import { AuthService } from "./AuthService";
import { byName } from "./byName";
import { currentSession } from "./currentSession";
import type { Reply } from "./GraphClient";
import { GraphClientHolder } from "./GraphClientHolder";
import { givenOptions } from "./givenOptions";
import { instanceOf } from "./instanceOf";
import type { NavigationDocument } from "./NavigationDocument";
import { navigationSlot } from "./navigationSlot";
import { OrgSession } from "./OrgSession";
import { orgDocuments } from "./orgDocuments";
import { orgSessionCache } from "./orgSessionCache";
import { type OrgRecord, type OrgSessionData, orgSessionDocument } from "./orgSessionDocument";
import { type OrgStatusReply, orgStatusDocument } from "./orgStatusDocument";
import { ProfileService, type ProfileSession } from "./ProfileService";
import { sessionChanges } from "./sessionChanges";
import { requestRefused, sessionLoaded, signedOut } from "./sessionEvents";

type NavigationOptions = NonNullable<MenuEntry["options"]>;

const reloadDelay = 30_000;
/** Stands in for the org of a person who belongs to none. */
export const noOrg = "error";

/** What the client knows about the signed-in person's session: profile, orgs, and the current org's data. */
export class SessionService extends GraphClientHolder {
  static readonly version = orgSessionCache.version;

  private session?: ProfileSession;
  /** The org that was asked for last. */
  private wantedOrg = "";
  private questions = 0;
  /** By org, the question whose answer is known. */
  private readonly answered = new Map<string, number>();
  private data?: OrgSessionData;
  private navigation?: NavigationDocument;
  private recipe: MenuEntry[] = [];
  private readonly menuOptions = new Map<string, NavigationOptions>();
  private readonly reloads = new Map<string, ReturnType<typeof setTimeout>>();

  constructor() {
    super();
    signedOut.listen(() => this.clear());
  }

  static get Instance(): SessionService {
    return instanceOf(SessionService);
  }

  static cache(orgId: string): OrgSessionData | undefined {
    return orgSessionCache.read(orgId);
  }

  static save(orgId: string, data: OrgSessionData): void {
    orgSessionCache.write(orgId, data);
  }

  /** Whether somebody is signed in and in an org. Before that, there are no screens for them. */
  get isLoaded(): boolean {
    return currentSession.state.at === "loaded";
  }

  /** Whether the current org's data are there. Without them there are no menus and no pages, only the way out. */
  get hasOrg(): boolean {
    return Boolean(this.org.id);
  }

  /**
   * Signs in with the PIN of a link, then opens the address, or this page anew. Nothing happens when another person
   * is signed in and wants to stay.
   */
  async submitCodeAsync(pin: string, email: string, redirect?: string): Promise<"ok" | "stayed"> {
    const outcome = await AuthService.Instance.submitPin(email, pin).catch((failure) => {
      Log.error(`Failed handling code ${failure}`);
      throw failure;
    });
    if (outcome === "stayed") return outcome;
    if (outcome === "wrong") {
      Log.error("failed pin");
      return Promise.reject("bad pin");
    }
    // The way back must not lead to the used link.
    if (redirect) window.location.replace(redirect);
    else window.location.reload();
    return "ok";
  }

  /** Loads the profile and the org that was open last. Rejects without a value; the log tells why. */
  async loadSession(): Promise<void> {
    try {
      const { data } = await ProfileService.Instance.list();
      this.keepSession(data);
      const org = this.orgToOpen();
      await this.loadOrg(org);
      // Who signed out meanwhile must not be connected again.
      if (!this.session) throw new Error("Signed out");
      Log.live("completed loading");
      void AuthService.Instance.asyncSignIn();
      sessionLoaded.send(org.id);
    } catch (failure) {
      Log.info("Failed in loading session");
      Log.error(failure);
      return Promise.reject();
    }
  }

  /** Switches to the org. The one place that does. When it can't be read, the org that was open stays open. */
  async loadOrg({ id }: { id: string }): Promise<void> {
    this.wantedOrg = id;
    const cached = SessionService.cache(id);
    // An answer without the org is no news of it: whoever tries again asks the server.
    if (cached?.org?.length) {
      this.reloadLater(id);
      this.openOrg(id, cached);
      return;
    }
    await this.readOrg(id).catch((failure) => {
      Log.error("failed loading org..");
      Log.error(failure);
      if (id !== this.wantedOrg) return;
      if (this.hasOrg && id !== noOrg) {
        this.wantedOrg = AppContext.orgId;
      } else {
        this.forgetOrg();
        this.enterOrg(id);
        this.reloadLater(id);
      }
    });
  }

  /** For somebody who no longer waits for the org that they asked for: it doesn't open when it comes. */
  stayInOrg(): void {
    this.wantedOrg = AppContext.orgId;
  }

  /** Shows what has been changed in the open org. */
  renewOrg(): Promise<void> {
    return this.readOrg(AppContext.orgId);
  }

  processData(data: OrgSessionData): void {
    this.data = data;
    this.menuOptions.clear();
    this.recipe = orgDocuments.shortcuts(this.layout("shortcut"));
    AppContext.groups = this.getGroups().map(({ handle }) => handle ?? "");
    this.navigation = this.processNavigation(
      orgDocuments.navigation(this.layout("menu")) ?? defaultNavigation(),
    );
    OrgSession.start(this.org);
    sessionChanges.announce();
  }

  /** Asks for an org's session data, never from a cache. */
  userSessionQuery(orgId: string): Promise<Reply<OrgSessionData>> {
    return this.client.query({
      query: orgSessionDocument,
      variables: {
        org: orgId,
        menu: `menu:${Platform.device}`,
        shortcut: `shortcut:${Platform.device}`,
        userId: AppContext.userId,
      },
      fetchPolicy: "no-cache",
    });
  }

  async reloadOrgs(): Promise<void> {
    const { data } = await ProfileService.Instance.listNoCache();
    this.keepSession(data);
  }

  /** The org that the next start opens. */
  setOrg(orgId: string): void {
    LocalStore.Instance.setGlobalItem(StorageKeys.orgId, orgId);
  }

  getStatus(): Promise<Reply<OrgStatusReply>> {
    return this.client.query({
      query: orgStatusDocument,
      variables: { org: this.client.org },
      fetchPolicy: "no-cache",
    });
  }

  hasCredentials(): boolean {
    return AuthService.Instance.hasCredentials();
  }

  getOrgList() {
    return [...(this.session?.orgs ?? [])].sort(byName);
  }

  getSwimlaneList() {
    return this.data?.swimlanes ?? [];
  }

  /** Also one in which the person may only post. */
  swimlaneById(id: string) {
    return [...this.getSwimlaneAsPost(), ...this.getSwimlaneList()].find((swimlane) => swimlane.id === id);
  }

  /** The swimlanes that the person may post to. */
  getSwimlaneAsPost() {
    return this.data?.swimlanesForPost ?? [];
  }

  getPrograms() {
    return this.data?.programs ?? [];
  }

  getTrackerList() {
    return this.data?.trackers ?? [];
  }

  getTrackerLinks() {
    return this.data?.trackerLinks ?? [];
  }

  getSwimlaneLinks() {
    return this.data?.swimlaneLinks ?? [];
  }

  getLabels() {
    return this.data?.labels ?? [];
  }

  getDispatchLabels() {
    return this.data?.userDispatchLabels ?? [];
  }

  getGroups() {
    return this.data?.groupsByUserId ?? [];
  }

  /** The org's shortcuts for making something new. */
  getRecipe(): MenuEntry[] {
    return this.recipe;
  }

  getNavigation(): NavigationDocument | undefined {
    return this.navigation;
  }

  /** Names of features that the org hides. */
  getBlackList(): string[] {
    return this.navigation?.options?.blacklist ?? [];
  }

  /**
   * The menu's entry to which an address leads. The address ends with the entry's place in the menu. Once an admin has
   * inserted others above, that is another's, and the next entry with the same target and name is meant.
   */
  entryAt(address: string): ResolvedMenuEntry | undefined {
    const { primary = [], secondary = [] } = this.navigation ?? {};
    const start = address.replace(/[^/]*$/, "");
    const place = address.slice(start.length);
    const meant = navigationSlot.value.pathResolver
      .map([...primary, ...secondary])
      .filter(({ path, runtime }) => path === start + runtime);
    const isFurther = ({ runtime = "" }) => runtime.localeCompare(place, "en", { numeric: true }) >= 0;
    return meant.find(isFurther) ?? meant.at(-1);
  }

  /** `id` is a key, or the address of a menu's entry. */
  getNavigationOptions<Options = NavigationOptions>(id = "", standard = {} as Options): Options {
    const key = id.startsWith("/") ? (this.entryAt(id)?.runtime ?? id.replace(/.*\//, "")) : id;
    return ((key && (this.menuOptions.get(key) ?? givenOptions.find(key))) || standard) as Options;
  }

  /** Remembers options for a screen whose address has room for an id only. */
  setNavigationOptions(options: NavigationOptions): string {
    return givenOptions.keep(options);
  }

  /** The menus as the target shows them: on the phone the buttons are the tabs, on the web the menu is on top. */
  processNavigation(document: NavigationDocument): NavigationDocument {
    const { menu, buttons } = document;
    const [primary, secondary] = Platform.isMobile ? [buttons, menu] : [menu, buttons];
    return {
      ...document,
      primary: this.processEntries("p", primary ?? document.primary),
      secondary: this.processEntries("s", secondary ?? document.secondary),
    };
  }

  /** Stored menus call the chat by one name, which on the phone begins with the list of channels. */
  legacyRemap(target: string): string {
    return target === "chat" && Platform.isMobile ? "channels" : target;
  }

  goHome(): string {
    const { pathResolver, defaultMenus } = navigationSlot.value;
    const start = this.navigation?.options?.start;
    // Some orgs name only a place in the menu.
    const isPlace = !start?.target && start?.index !== undefined;
    const target = this.legacyRemap(start?.target || defaultMenus.start.target);
    return (isPlace && this.startPage) || pathResolver.pathFromTarget(target, start?.options);
  }

  get startPage(): string | undefined {
    const index = this.navigation?.options?.start?.index;
    if (index === undefined) return this.goHome();
    return navigationSlot.value.pathResolver.map(this.navigation?.primary ?? [])[index]?.path;
  }

  /** The document of the org's first layout of that kind, as JSON text. */
  private layout(kind: "menu" | "shortcut") {
    return this.data?.[kind]?.[0]?.document;
  }

  private get org(): OrgRecord {
    return this.data?.org?.[0] ?? {};
  }

  private enterOrg(orgId: string): void {
    // What is only read anew isn't opened: another window can have opened another org since.
    if (orgId !== AppContext.orgId) AuthService.Instance.setOrgId(orgId);
    currentSession.take({ opened: orgId });
  }

  /** Both change at once, so that no screen shows the data of one org in the other. */
  private openOrg(orgId: string, data: OrgSessionData): void {
    this.enterOrg(orgId);
    try {
      this.processData(data);
    } catch (failure) {
      Log.error(failure);
    }
  }

  private keepSession(session: ProfileSession): void {
    this.session = session;
    AppContext.profile = session.profile ?? {};
    LocalStore.Instance.setGlobalItem(StorageKeys.userId, AppContext.userId ?? "");
  }

  /** The one that was open last, while the person still belongs to it. */
  orgToOpen(): { id: string } {
    const orgs = this.session?.orgs ?? [];
    const stored = LocalStore.Instance.getGlobalItem(StorageKeys.orgId);
    const id = (orgs.find((org) => org.id === stored) ?? orgs.at(-1))?.id;
    return { id: id ?? noOrg };
  }

  /** The answer is kept for the next start, but shown only while its org is the open one, or the one to open. */
  private async readOrg(orgId: string): Promise<void> {
    this.questions += 1;
    const question = this.questions;
    const { data } = await this.userSessionQuery(orgId);
    // A later question can have a faster answer.
    if (question < (this.answered.get(orgId) ?? 0)) return;
    this.answered.set(orgId, question);
    SessionService.save(orgId, data);
    if (orgId === this.wantedOrg || orgId === AppContext.orgId) this.openOrg(orgId, data);
    // So can a platform answer whoever has been let out.
    if (!data.org?.length) requestRefused.send();
  }

  private reloadLater(orgId: string): void {
    if (orgId === noOrg) return;
    clearTimeout(this.reloads.get(orgId));
    const reload = () => {
      this.reloads.delete(orgId);
      this.readOrg(orgId).catch(() => {
        Log.error("Failed background load of user session");
        // Without any org there is next to nothing on the screen.
        if (orgId === AppContext.orgId && !this.org.id) this.reloadLater(orgId);
      });
    };
    this.reloads.set(orgId, setTimeout(reload, reloadDelay));
  }

  private processEntries(prefix: string, entries?: MenuEntry[]): MenuEntry[] | undefined {
    return entries?.map((entry, index) => {
      const runtime = entry.runtime ?? `${prefix}${index}`;
      if (!entry.runtime && entry.options) this.menuOptions.set(runtime, entry.options);
      return { ...entry, runtime, target: this.legacyRemap(entry.target) };
    });
  }

  private clear(): void {
    for (const timer of this.reloads.values()) clearTimeout(timer);
    this.reloads.clear();
    this.session = undefined;
    this.wantedOrg = "";
    this.forgetOrg();
    sessionChanges.announce();
  }

  private forgetOrg(): void {
    AppContext.orgTitle = "";
    this.data = undefined;
    this.navigation = undefined;
    this.recipe = [];
    this.menuOptions.clear();
  }
}

function defaultNavigation(): NavigationDocument {
  const { mobile, web } = navigationSlot.value.defaultMenus;
  return Platform.isWeb ? web : mobile;
}
