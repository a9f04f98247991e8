import type { ConditionCallbacks } from "./ConditionCallbacks";
import { ConditionParser } from "./ConditionParser";
import { RuleEngine } from "./RuleEngine";

const holds = () => true;
const unknown = () => undefined;

/** A plain word is always the same: "user is admn", "platform is web" and "sport is rowing" ask nothing. */
function compared(left: unknown, right: unknown): boolean {
  if (typeof left === "string" && !Array.isArray(right)) throw new Error(`Nothing is asked: ${left}`);
  return true;
}

const questions: ConditionCallbacks = {
  user: holds,
  platform: holds,
  membership: holds,
  check: holds,
  dateCheck: holds,
  boolEval: compared,
  mathEval: compared,
  timeEval: holds,
  rand: holds,
  version: holds,
  attachments: holds,
  doesExist: holds,
  isEmpty: holds,
  isUndefined: holds,
  // Any value can turn out to be the list that is searched.
  resolve: () => [],
  symbol: (text) => text,
  time: unknown,
  date: unknown,
  now: unknown,
};

/** Whether a condition asks something that can be answered. Nobody is asked for that. */
export function isMeaningful(condition: string): boolean {
  ConditionParser.options = questions;
  try {
    ConditionParser.parse(RuleEngine.legacyfix(condition));
    return true;
  } catch {
    return false;
  }
}
