/** Whether a condition holds; pending when it asks for values that are still on their way. */
export type Truth = boolean | Promise<boolean>;

export type VersionRecord = { major: number; minor: number; point: number };
export type IsOperator = "is" | "not";
export type Inclusion = "exists" | "empty" | "includes" | "excludes";
export type Comparison = ">=" | "<=" | ">" | "<" | "==" | "!=";
export type MembershipKind = "group" | "label" | "program" | "membership";
export type ProgramTest = "program" | "program-group";

/** What the terms of a condition ask. Dates travel between them as ISO texts. */
export type ConditionCallbacks = {
  user(target: string, op: IsOperator): Truth;
  platform(target: string, op: IsOperator): Truth;
  membership(kind: MembershipKind, list: unknown[] | undefined, op: IsOperator | Inclusion): Truth;
  check(kind: ProgramTest, list: unknown[] | undefined, op: Inclusion, period: "active"): Truth;
  dateCheck(instant: unknown, word: "future" | "past" | "today"): Truth;
  boolEval(left: unknown, right: unknown, op: IsOperator): Truth;
  mathEval(left: unknown, right: unknown, op: Comparison): Truth;
  timeEval(left: unknown, right: unknown, op: Comparison): Truth;
  rand(first: unknown, second: unknown): Truth;
  version(version: VersionRecord, op: Comparison): Truth;
  attachments(value: unknown, op: Comparison): Truth;
  doesExist(value: unknown): Truth;
  isEmpty(value: unknown): Truth;
  isUndefined(value: unknown): Truth;
  resolve(scope: string, path: string): unknown;
  symbol(text: string): unknown;
  time(text: string): unknown;
  date(text: string): unknown;
  now(): unknown;
};
