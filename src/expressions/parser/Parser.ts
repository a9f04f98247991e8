import { withinSteps } from "../../core/support/documents/steps";
import { failed, type Rule } from "./rules";
import { TextReader } from "./TextReader";

type ParseOptions = { startRule?: string; filename?: string };

/** Reads whole texts of one language. Its rules evaluate while they parse, by calling what `options` holds. */
export class Parser<Value, Callbacks = undefined> {
  /** Who answers for the text parsed next; set it right before `parse`. */
  options!: Callbacks;

  constructor(
    private readonly startRule: string,
    private readonly start: Rule<Value>,
  ) {}

  parse(text: string, { startRule = this.startRule, filename }: ParseOptions = {}): Value {
    if (startRule !== this.startRule) throw new Error(`Can't start parsing from rule "${startRule}".`);
    return withinSteps(text, () => {
      const reader = new TextReader(text);
      const value = this.start(reader);
      if (value !== failed) {
        if (reader.at === text.length) return value;
        reader.expect({ type: "end" });
      }
      throw reader.error(filename);
    });
  }
}
