import Quill from "quill";
import type { BlockEmbed as BlockEmbedType } from "quill/blots/block";
import type EmbedType from "quill/blots/embed";
import type ImageType from "quill/formats/image";
import type LinkType from "quill/formats/link";
import type ListItemType from "quill/formats/list";
import type VideoType from "quill/formats/video";
import { isAllowed } from "./allowedMarkup";
import ImageTools from "./ImageTools";
import { KeptWords, keptStyles } from "./keptLooks";
import PastedText from "./PastedText";
import { frameSandbox, sanitizeDocument, sanitizeInline } from "./sanitize";
import { keepStyle } from "./storedLook";
import TypedText from "./TypedText";

const BlockEmbed = Quill.import("blots/block/embed") as typeof BlockEmbedType;
const Embed = Quill.import("blots/embed") as typeof EmbedType;
const Image = Quill.import("formats/image") as typeof ImageType;
const Link = Quill.import("formats/link") as typeof LinkType;
const ListItem = Quill.import("formats/list") as typeof ListItemType;
const Video = Quill.import("formats/video") as typeof VideoType;

class HorizontalRule extends BlockEmbed {
  static blotName = "hr";
  static tagName = "hr";
}

/** Has an element of the editor show what a text holds, and remember how that was written. */
function show(element: Node, html: string, sanitize: (html: string) => string): HTMLElement {
  const shown = element as HTMLElement;
  shown.dataset.html = html;
  shown.innerHTML = sanitize(html);
  return shown;
}

const writtenHtml = (element: HTMLElement) => element.dataset.html;

/** A part that the editor has no means for, such as a table: shown as it is, moved or removed as a whole. */
class KeptPart extends BlockEmbed {
  static blotName = "kept";
  static tagName = "div";
  static className = "ql-kept";

  static create(html: string): Element {
    const part = show(super.create(html), html, sanitizeDocument);
    part.contentEditable = "false";
    return part;
  }

  static value = writtenHtml;
}

/** An icon between words. */
class KeptIcon extends Embed {
  static blotName = "kept-icon";
  static tagName = "span";
  static className = "ql-kept-icon";

  static create(html: string): Element {
    return show(super.create(html), html, sanitizeInline);
  }

  static value = writtenHtml;
}

const keptAttributes = ["alt", "height", "width", "style", "data-align"];

/** An image that keeps its size, its place and its description. */
class KeptImage extends Image {
  static formats(element: Element): Record<string, string | null> {
    const kept = keptAttributes.filter((name) => element.hasAttribute(name));
    return Object.fromEntries(kept.map((name) => [name, element.getAttribute(name)]));
  }

  format(name: string, value: string): void {
    if (!keptAttributes.includes(name)) super.format(name, value);
    else if (value && (name === "data-align" || isAllowed("img", name, value)))
      this.domNode.setAttribute(name, value);
    else this.domNode.removeAttribute(name);
    keepStyle(this.domNode.style);
  }
}

/** Its mark stands where its own words begin, in Arabic on the right. */
class DirectedItem extends ListItem {
  /** The list around it is there already; the editor would complain about another. */
  static register(): void {}

  static create(value: string): HTMLElement {
    const item = super.create(value);
    item.dir = "auto";
    return item;
  }
}

class ConfinedVideo extends Video {
  static create(value: string): Element {
    const frame = super.create(value) as HTMLIFrameElement;
    frame.setAttribute("sandbox", frameSandbox(frame.src));
    return frame;
  }
}

const ruleIcon =
  '<svg viewBox="0 0 18 18"><line class="ql-stroke" x1="3" x2="15" y1="9" y2="9"></line></svg>';

let isRegistered = false;

export function registerFormats(): void {
  if (isRegistered) return;
  isRegistered = true;
  // Stored texts have such links; the editor would lead them nowhere.
  Link.PROTOCOL_WHITELIST = [...Link.PROTOCOL_WHITELIST, "ftp", "ftps"];
  Quill.register(
    {
      "formats/hr": HorizontalRule,
      "formats/image": KeptImage,
      "formats/kept": KeptPart,
      "formats/kept-icon": KeptIcon,
      "formats/list": DirectedItem,
      "formats/video": ConfinedVideo,
      ...Object.fromEntries(keptStyles.map((style) => [`formats/${style.attrName}`, style])),
      "formats/kept-words": KeptWords,
      "modules/blotFormatter": ImageTools,
      "modules/clipboard": PastedText,
      "modules/input": TypedText,
    },
    true,
  );
  (Quill.import("ui/icons") as Record<string, string>).hr = ruleIcon;
}

/** What the editor keeps of a text; everything else is dropped. */
export const acceptedFormats = [
  "header",
  "bold",
  "italic",
  "underline",
  "strike",
  "blockquote",
  "list",
  "indent",
  "link",
  "image",
  "color",
  "background",
  "align",
  "code-block",
  "script",
  "size",
  "hr",
  "video",
  "kept",
  "kept-icon",
  "kept-words",
  ...keptStyles.map(({ attrName }) => attrName),
];
