import { AppContext } from "../../core/server/AppContext";
import { Log } from "../../core/support/Log";
import type { Truth } from "./ConditionCallbacks";
import { NoListError } from "./ConditionParser";
import { doesExist } from "./existence";
import { memberships } from "./memberships";
import { development, RuleContext, type RuleContextRecord } from "./RuleContext";

type RuleResult<Result extends Truth = boolean> = {
  result: Result;
  wasError: boolean;
  error?: string;
};

type Rule = string | null | undefined;

function run(rule: Rule, context: RuleContextRecord, async?: false): boolean;
function run(rule: Rule, context: RuleContextRecord, async: boolean): Truth;
function run(rule: Rule, context: RuleContextRecord, async = false): Truth {
  return rule ? runWithErrors(rule, context, async).result : true;
}

function runWithErrors(rule: Rule, context: RuleContextRecord, async?: false): RuleResult;
function runWithErrors(rule: Rule, context: RuleContextRecord, async: boolean): RuleResult<Truth>;
function runWithErrors(rule: Rule, context: RuleContextRecord, async = false): RuleResult<Truth> {
  if (!rule) return { result: true, wasError: true, error: "No rule was provided" };
  try {
    const truth = new RuleContext(context).run(legacyfix(rule), async);
    return { result: truth instanceof Promise ? falseWithoutList(truth) : truth, wasError: false };
  } catch (error) {
    const { message } = error as Error;
    Log.error(`Rule [${rule}] had error :: ${message}`);
    return { result: false, wasError: true, error: message };
  }
}

function falseWithoutList(truth: Promise<boolean>): Promise<boolean> {
  const answer = truth.catch((error) => {
    if (error instanceof NoListError) return false;
    throw error;
  });
  // Cells come to use it only once they are drawn, and meet its failure then.
  answer.catch(() => {});
  return answer;
}

/** Documents written for the first version of the language still hold this one text. */
function legacyfix(rule: string): string {
  return rule === "in-program check false" ? "user not in-program" : rule;
}

/** Whether all rules of a list hold. */
function processRules(list: { rule?: Rule }[] | null | undefined, values?: object | null): boolean {
  return !list || list.every(({ rule }) => run(rule, { userId: AppContext.userId, values }));
}

/** Decides the conditions that org documents write on menus, cells, actions and fields. */
export const RuleEngine = {
  ...memberships,
  development,
  run,
  runWithErrors,
  processRules,
  legacyfix,
  doesExist,
};
