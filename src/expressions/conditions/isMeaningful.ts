import type { ConditionCallbacks } from "./ConditionCallbacks";
import { ConditionParser } from "./ConditionParser";
import { RuleEngine } from "./RuleEngine";

class Word {
  constructor(readonly text: string) {}
}

const holds = () => true;
const unknown = () => undefined;

const questions: ConditionCallbacks = {
  user: holds,
  platform: holds,
  membership: holds,
  check: holds,
  dateCheck: holds,
  // What isn't known of a person reads as two words that are compared: "user is admn".
  boolEval(left, right) {
    if (left instanceof Word && left.text === "user") throw new Error(`Unknown: ${right}`);
    return true;
  },
  mathEval: holds,
  timeEval: holds,
  rand: holds,
  version: holds,
  attachments: holds,
  doesExist: holds,
  isEmpty: holds,
  isUndefined: holds,
  resolve: () => [],
  symbol: (text) => new Word(text),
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
