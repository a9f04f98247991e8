import Quill, { Delta, type Range } from "quill";
import type ClipboardType from "quill/modules/clipboard";
import { keptStyles } from "./keptLooks";
import { markedWords } from "./markedWords";

const Clipboard = Quill.import("modules/clipboard") as typeof ClipboardType;

const wordProcessor = /<meta[^>]+generator|urn:schemas-microsoft-com:office|docs-internal-guid/i;
/** How a text looks elsewhere. What it means, such as headings, lists and links, is kept. */
const looks = ["align", "background", "color", "size"];
const foreignLooks = keptStyles.map(({ attrName }) => attrName);
/** Browsers, Safari above all, give it to what was copied in no colour of its own. What is typed beside it looks pale. */
const black = "#000000";

/** Text from elsewhere takes on the look of the text that it is pasted into, all the more from a word processor. */
export default class PastedText extends Clipboard {
  /** `formats` are those of the place where it is pasted. A stored text, which has none, stays as it is. */
  override convert(pasted: { html?: string; text?: string }, formats?: Record<string, unknown>): Delta {
    const contents = super.convert(pasted, formats);
    if (!formats) return contents;
    return wordProcessor.test(pasted.html ?? "")
      ? without([...looks, ...foreignLooks], withoutLocalPictures(contents))
      : without(foreignLooks, contents);
  }

  /** Quill ends the line behind each cell of a table, but not behind those of its heading. */
  protected override normalizeHTML(pasted: Document): void {
    super.normalizeHTML(pasted);
    for (const heading of pasted.querySelectorAll("th")) {
      const cell = pasted.createElement("td");
      cell.style.cssText = heading.style.cssText;
      cell.append(...heading.childNodes);
      heading.replaceWith(cell);
    }
  }

  override onPaste(range: Range, pasted: { html?: string; text?: string }): void {
    const words = markedWords(this.quill, range);
    // A heading comes as a whole line, and takes the place of one. Several lines take that of all up to the text's end:
    // the last of them would become an entry of the list that ended it.
    const isWhole = () => {
      const { ops } = this.convert(pasted, this.quill.getFormat(range.index));
      const text = ops.map(({ insert }) => insert).join("");
      const isUpToEnd = range.index + range.length === this.quill.getLength() - 1;
      return text.endsWith("\n") || (isUpToEnd && text.includes("\n"));
    };
    super.onPaste(words !== range && isWhole() ? range : words, pasted);
  }
}

/** They come as names of files on somebody's computer, which no page may open. */
const withoutLocalPictures = ({ ops }: Delta) =>
  new Delta(ops.filter(({ insert }) => !(insert as { image?: string }).image?.startsWith("file:")));

const without = (formats: readonly string[], { ops }: Delta) =>
  new Delta(
    ops.map(({ attributes, ...op }) => {
      const kept = Object.entries(attributes ?? {}).filter(
        ([format, value]) => !formats.includes(format) && !(format === "color" && value === black),
      );
      return kept.length > 0 ? { ...op, attributes: Object.fromEntries(kept) } : op;
    }),
  );
