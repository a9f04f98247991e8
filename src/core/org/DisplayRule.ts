import { memberships } from "../../expressions/conditions/memberships";
import { asText } from "../../expressions/templates/asText";
import { getActive } from "../programs/programDays";
import { AppContext } from "../server/AppContext";
import { getPath } from "../support/documents/paths";

/** A simple rule written as "left operator [values]". */
export type RuleRecord = {
  setting?: string;
  left?: string;
  operator?: string;
  right?: unknown;
};

/** Evaluates the simple rules of conditional fields, and the display kinds that depend on an owner. */
export const DisplayRule = {
  /** Reads "group in [coaches, staff]". */
  parseRule(text: string | null | undefined): (RuleRecord & { right: string[] }) | undefined {
    if (!text) return undefined;
    const [left, operator, ...rest] = text.split(" ");
    if (!operator) return undefined;
    const right = rest
      .join("")
      .replace(/^\[+|\]+$/g, "")
      .split(",");
    return { setting: "condition", left, operator, right };
  },

  /** For rules whose left side is a keyword rather than a path. */
  processRule(rule: RuleRecord | null | undefined): boolean {
    return Boolean(rule?.operator) && DisplayRule.matchLeftRight(rule!.left, rule!.right, rule!.operator);
  },

  matchLeftRule(rule: RuleRecord, document: unknown): boolean {
    if (!document || rule.setting !== "condition" || !rule.left) return false;
    return DisplayRule.matchLeftRight(getPath(document, rule.left), rule.right, rule.operator);
  },

  matchLeftRight(value: unknown, right: unknown, operator = "is"): boolean {
    const isMissing = value === undefined || value === null;
    switch (operator) {
      case "is":
        return isPresent(right) && (DisplayRule.is(right, value) || DisplayRule.includes(right, value));
      case "not":
        return isPresent(right) && DisplayRule.not(right, value) && !DisplayRule.includes(right, value);
      case "exists":
        return !isMissing;
      case "empty":
        return isMissing || isEmpty(value);
      case "in":
        return value === "group" && DisplayRule.testUserMembership(asList(right));
      case "check":
        return DisplayRule.complexExpression("check", value, right);
      default:
        return false;
    }
  },

  includes: (list: unknown, value: unknown): boolean =>
    asList(list).some((element) => DisplayRule.is(element, value)),

  /** Documents hold the same value as 3 or "3"; both mean the same here. */
  is: (a: unknown, b: unknown): boolean => a === b || asText(a) === asText(b),

  not: (a: unknown, b: unknown): boolean => !DisplayRule.is(a, b),

  /** "in-program check [true]" and "[false]". */
  complexExpression(_operator: "check", keyword: unknown, right: unknown): boolean {
    if (keyword !== "in-program") return false;
    const isInProgram = getActive(memberships.programs()).length > 0;
    return asList(right)[0] === "true" ? isInProgram : !isInProgram;
  },

  displayRule(kind: string | null | undefined, ownerId: string | null | undefined): boolean {
    const isOwner = ownerId === AppContext.userId;
    switch (kind) {
      case "self":
        return isOwner;
      case "other":
        return !isOwner;
      case "self-or-admin":
        return isOwner || AppContext.isAdmin;
      case "admin":
        return AppContext.isAdmin;
      default:
        return true;
    }
  },

  testUserMembership: (list: unknown[]): boolean => memberships.testUserMembership(list),
};

function isPresent(value: unknown): boolean {
  return value !== undefined && value !== null;
}

function asList(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/** Numbers and truth values count as empty. */
function isEmpty(value: unknown): boolean {
  if (typeof value === "string") return value === "";
  return typeof value !== "object" || Object.keys(value as object).length === 0;
}
