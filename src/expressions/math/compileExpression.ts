import { withinSteps } from "../../core/support/documents/steps";
import { type Evaluate, MathParser } from "./MathParser";

const compiled = new Map<string, Evaluate>();

/**
 * Compiles an expression to evaluate it with many scopes. Throws when the text is no expression; evaluating throws
 * when a value is missing or of the wrong kind, or when it takes too long.
 */
export function compileExpression(text: string): Evaluate {
  let evaluate = compiled.get(text);
  if (!evaluate) {
    const parsed = MathParser.parse(text);
    evaluate = (scope) => withinSteps(text, () => parsed(scope));
    if (compiled.size > 1000) compiled.clear();
    compiled.set(text, evaluate);
  }
  return evaluate;
}
