import { activeForDate } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { DataStoreService } from "../../core/server/DataStoreService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { getPath } from "../../core/support/documents/paths";
import { safeParse } from "../../core/support/documents/safeParse";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { asNumber } from "./asNumber";
import type {
  Comparison,
  ConditionCallbacks,
  Inclusion,
  IsOperator,
  MembershipKind,
  ProgramTest,
  Truth,
  VersionRecord,
} from "./ConditionCallbacks";
import { ConditionParser } from "./ConditionParser";
import { compare } from "./compare";
import { doesExist, isEmpty } from "./existence";
import { memberships } from "./memberships";

/** Whom and what a condition is about. */
export type RuleContextRecord = {
  userId?: string | null;
  date?: Dayjs | Date | string | null;
  dispatch?: { values?: object | null; attachments?: unknown[] | null } | null;
  values?: object | null;
};

/** The version text of a development build. */
export const development = "3.0.0.localhost";

/** Answers what the terms of one condition ask, about its context record and the signed-in person. */
export class RuleContext implements ConditionCallbacks {
  readonly contextId?: string | null;
  readonly contextValues: object;
  readonly contextDispatch: RuleContextRecord["dispatch"];
  /** One moment for the whole evaluation: its terms must not fall on two sides of a minute or of midnight. */
  readonly timeContext = new Date();
  /** In the deferred mode values may still be on their way, and so may the answer. */
  async = false;
  private readonly recordDate: RuleContextRecord["date"];
  private readonly pendingValues = new Map<string, Promise<unknown>>();
  private ownDataStore?: DataStoreService;

  constructor(record: RuleContextRecord) {
    this.contextId = record.userId;
    this.recordDate = record.date;
    this.contextDispatch = record.dispatch;
    this.contextValues = record.dispatch?.values ?? record.values ?? {};
  }

  get contextDate(): Dayjs {
    return dayjs(this.recordDate ?? this.timeContext);
  }

  get dataStore(): DataStoreService {
    this.ownDataStore ??= new DataStoreService();
    return this.ownDataStore;
  }

  run(rule: string, async: boolean): Truth {
    this.async = async;
    ConditionParser.options = this;
    return ConditionParser.parse(rule);
  }

  user(target: string, op: IsOperator): boolean {
    switch (target) {
      case "self":
        return applied(op, this.contextId === AppContext.userId);
      case "other":
        return applied(op, this.contextId !== AppContext.userId);
      case "admin":
        return applied(op, AppContext.isAdmin);
      case "in-program":
        return applied(op, this.isInProgram());
      case "lumaro":
        return applied(op, settings.STAFF_EMAIL !== "" && AppContext.userEmail === settings.STAFF_EMAIL);
      default:
        return false;
    }
  }

  platform(target: string, op: IsOperator): boolean {
    switch (target) {
      case "any":
        return applied(op, true);
      case "ios":
        return applied(op, Platform.isIOS);
      case "android":
        return applied(op, Platform.isAndroid);
      case "web":
        return applied(op, Platform.isWeb);
      case "mobile":
        return applied(op, Platform.isMobile);
      case "native":
        return applied(op, Platform.isNative);
      case "tablet":
        return applied(op, Platform.isTablet);
      default:
        return false;
    }
  }

  membership(kind: MembershipKind, list: unknown[] = [], op: IsOperator | Inclusion): boolean {
    const asksForAny = op === "exists" || op === "empty";
    switch (kind) {
      case "group":
        return applied(
          op,
          asksForAny ? memberships.groups().length > 0 : memberships.testUserMembership(list),
        );
      case "label":
        return applied(op, asksForAny ? memberships.labels().length > 0 : memberships.testUserLabels(list));
      case "program":
        return applied(op, asksForAny ? memberships.programs().length > 0 : memberships.didProgram(list));
      case "membership":
        return applied(
          op,
          asksForAny ? Boolean(AppContext.membershipStatus) : memberships.testExternalStatus(list),
        );
      default:
        return false;
    }
  }

  check(kind: ProgramTest, list: unknown[] | undefined, op: Inclusion, _period: "active"): boolean {
    const programs = activeForDate(memberships.programs(), true, machineFormat(new Date()));
    if (op === "exists" || op === "empty") return applied(op, programs.length > 0);
    return applied(op, list !== undefined && memberships.activeList(kind, programs, list));
  }

  isInProgram(): boolean {
    return activeForDate(memberships.programs(), false, machineFormat(this.contextDate)).length > 0;
  }

  dateCheck(instant: unknown, word: "future" | "past" | "today"): boolean {
    const now = this.timeContext;
    const date = new Date(instant as string);
    if (word === "today") return date.toDateString() === now.toDateString();
    return word === "future" ? now < date : now > date;
  }

  boolEval(left: unknown, right: unknown, op: IsOperator): boolean {
    const [leftNumber, rightNumber] = [asNumber(left), asNumber(right)];
    // Not-a-number equals nothing, so sides without a number reading only match as they are.
    return applied(op, truthOrSame(left) === truthOrSame(right) || leftNumber === rightNumber);
  }

  mathEval(left: unknown, right: unknown, op: Comparison): boolean {
    return compare(asNumber(left), asNumber(right), op);
  }

  /** Two instants are equal when they fall into the same minute. */
  timeEval(left: unknown, right: unknown, op: Comparison): boolean {
    const [leftTime, rightTime] = [Date.parse(left as string), Date.parse(right as string)];
    if (op !== "==" && op !== "!=") return compare(leftTime, rightTime, op);
    return compare(Math.floor(leftTime / 60_000), Math.floor(rightTime / 60_000), op);
  }

  attachments(value: unknown, op: Comparison): boolean {
    return compare(this.contextDispatch?.attachments?.length ?? 0, asNumber(value), op);
  }

  version(wanted: VersionRecord, op: Comparison): boolean {
    if (wanted.major === -1) {
      const isDevelopment = settings.APP_VERSION === development;
      return op === "==" ? isDevelopment : op === "!=" && !isDevelopment;
    }
    const own = BrandConfig.VersionAsStruct();
    const difference = own.major - wanted.major || own.minor - wanted.minor || own.point - wanted.point;
    return compare(difference, 0, op);
  }

  rand(first: unknown, second: unknown): boolean {
    const highest = asNumber(second);
    const draw = Number.isInteger(highest)
      ? Math.floor(Math.random() * (highest + 1))
      : Math.random() * highest;
    return draw <= asNumber(first);
  }

  now(): string {
    return this.timeContext.toISOString();
  }

  date(text: string): string {
    return new Date(`${text.trim()}T00:00`).toISOString();
  }

  time(text: string): string {
    const [hour, minute] = text.trim().split(":").map(Number);
    const date = new Date(this.timeContext);
    date.setHours(hour!, minute);
    return date.toISOString();
  }

  resolve(scope: string, path: string): unknown {
    if (this.async) return this.resolveOnce(scope, path);
    if (scope === "values") return getPath(this.contextValues, path);
    if (scope === "profile") return this.profile(path);
    return undefined;
  }

  symbol(text: string): string {
    return text;
  }

  doesExist(value: unknown): Truth {
    return this.async ? Promise.resolve(value).then(doesExist) : doesExist(value);
  }

  isEmpty(value: unknown): Truth {
    if (typeof value === "number" || !this.async) return isEmpty(value);
    return Promise.resolve(value).then(isEmpty);
  }

  isUndefined(value: unknown): boolean {
    return value === undefined || value === null;
  }

  profile(path: string): unknown {
    // Each org gives its members a role of its own.
    if (path === "role") return AppContext.role;
    if (path !== "age") return getPath(AppContext.profile, path);
    const { dob } = AppContext.profile;
    return dob ? dayjs().diff(dob, "year") : undefined;
  }

  async loadValue(userId: string, path: string): Promise<unknown> {
    const reply = await this.dataStore.getPart(`given user [${userId}] $.${path}`);
    const entry = reply.data?.dataStore?.entries?.[0];
    return entry ? safeParse(entry.text) : undefined;
  }

  /** The parser asks again for each alternative it tries; the server is asked once. */
  private resolveOnce(scope: string, path: string): Promise<unknown> {
    const name = `${scope}.${path}`;
    let pending = this.pendingValues.get(name);
    if (!pending) {
      pending = this.resolveLater(scope, path);
      // Whoever uses the value meets its failure; a condition that doesn't parse uses none.
      pending.catch(() => {});
      this.pendingValues.set(name, pending);
    }
    return pending;
  }

  private async resolveLater(scope: string, path: string): Promise<unknown> {
    switch (scope) {
      case "values":
        return getPath(this.contextValues, path);
      case "dispatch":
        return getPath(this.contextDispatch, path);
      case "profile":
        return this.profile(path);
      case "attribute":
      case "user":
        return this.loadValue(AppContext.userId, path);
      default:
        return undefined;
    }
  }
}

function applied(op: IsOperator | Inclusion, outcome: boolean): boolean {
  return op === "not" || op === "excludes" || op === "empty" ? !outcome : outcome;
}

function truthOrSame(value: unknown): unknown {
  return value === "true" ? true : value === "false" ? false : value;
}
