import { countSteps } from "../../core/support/documents/steps";
import { type Expectation, type Position, SyntaxError as UnexpectedText } from "./SyntaxError";

/** One text while it is parsed: how far it is read, and what was expected at the furthest place reached. */
export class TextReader {
  at = 0;
  private furthest = 0;
  private readonly expected: Expectation[] = [];
  /** How many of `expected` belong to the furthest place; the rest is left over from nearer ones. */
  private count = 0;

  constructor(readonly text: string) {}

  /** Every attempt says what it looks for; only those at the furthest place explain an error. */
  expect(expectation: Expectation): void {
    countSteps();
    if (this.at < this.furthest) return;
    if (this.at > this.furthest) {
      this.furthest = this.at;
      this.count = 0;
    }
    this.expected[this.count++] = expectation;
  }

  error(filename?: string): UnexpectedText {
    const start = this.furthest;
    const end = Math.min(start + 1, this.text.length);
    return new UnexpectedText(this.expected.slice(0, this.count), this.text[start] ?? null, {
      start: this.position(start),
      end: this.position(end),
      ...(filename && { filename }),
    });
  }

  private position(offset: number): Position {
    const lines = this.text.slice(0, offset).split("\n");
    return { offset, line: lines.length, column: lines.at(-1)!.length + 1 };
  }
}
