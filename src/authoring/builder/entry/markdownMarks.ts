/** Signs around the selected text, or ahead of each line that the selection touches. */
export type MarkdownMark = { around: readonly [string, string] } | { line: string };

type Replacement = {
  start: number;
  end: number;
  text: string;
  /** What is selected afterwards. */
  selected: [start: number, end: number];
};

/** What a mark does to the selection of a text. */
export function marked(text: string, from: number, to: number, mark: MarkdownMark): Replacement {
  if ("around" in mark) {
    const [before, after] = mark.around;
    const start = from + before.length;
    return {
      start: from,
      end: to,
      text: before + text.slice(from, to) + after,
      selected: [start, start + to - from],
    };
  }
  const start = text.slice(0, from).lastIndexOf("\n") + 1;
  const lines = text.slice(start, to).split("\n");
  const changed = lines.map((line) => mark.line + line).join("\n");
  return { start, end: to, text: changed, selected: [start + changed.length, start + changed.length] };
}
