import Quill, { Delta } from "quill";
import type ClipboardType from "quill/modules/clipboard";

const Clipboard = Quill.import("modules/clipboard") as typeof ClipboardType;

const wordProcessor = /<meta[^>]+generator|urn:schemas-microsoft-com:office|docs-internal-guid/i;
/** How a text looks elsewhere. What it means, such as headings, lists and links, is kept. */
const looks = ["align", "background", "color", "size"];

/** Text from a word processor takes on the look of the text that it is pasted into. */
export default class PastedText extends Clipboard {
  override convert(pasted: { html?: string; text?: string }, formats?: Record<string, unknown>): Delta {
    const contents = super.convert(pasted, formats);
    return wordProcessor.test(pasted.html ?? "") ? withoutLooks(contents) : contents;
  }
}

function withoutLooks(contents: Delta): Delta {
  // Pictures come as names of files on somebody's computer, which no page may open.
  const parts = contents.ops.filter(
    ({ insert }) => !(insert as { image?: string }).image?.startsWith("file:"),
  );
  return new Delta(
    parts.map(({ attributes, ...op }) => {
      const kept = Object.entries(attributes ?? {}).filter(([format]) => !looks.includes(format));
      return kept.length > 0 ? { ...op, attributes: Object.fromEntries(kept) } : op;
    }),
  );
}
