import type Quill from "quill";
import { Range } from "quill";

/**
 * Three clicks mark a line up to the start of the next one. Whoever writes or pastes something in its place means its
 * words alone: the next line stays one of its own.
 */
export function markedWords(quill: Quill, range: Range): Range {
  const [, offset] = quill.getLine(range.index);
  const length = range.length - 1;
  const isLine = offset === 0 && length > 0 && quill.getText(range.index + length, 1) === "\n";
  return isLine ? new Range(range.index, length) : range;
}
