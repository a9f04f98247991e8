/*
 * Has Quill's input module replace only the words of a fully marked line, passing each range
 * through markedWords before the inherited replaceText.
 */
import Quill, { type Range } from "quill";
import { markedWords } from "./markedWords";

const Input = Quill.import("modules/input") as unknown as new (
  quill: Quill,
  options: Record<string, never>,
) => { quill: Quill; replaceText(range: Range, text?: string): boolean };

export default class TypedText extends Input {
  override replaceText(range: Range, text?: string): boolean {
    return super.replaceText(markedWords(this.quill, range), text);
  }
}
