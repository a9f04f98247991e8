import Quill from "quill";
import type { BlockEmbed as BlockEmbedType } from "quill/blots/block";
import type ImageType from "quill/formats/image";
import ImageTools from "./ImageTools";

const BlockEmbed = Quill.import("blots/block/embed") as typeof BlockEmbedType;
const Image = Quill.import("formats/image") as typeof ImageType;

/** A horizontal rule. */
export class HorizontalRule extends BlockEmbed {
  static blotName = "hr";
  static tagName = "hr";
}

const keptAttributes = ["alt", "height", "width", "style", "data-align"];

/** An image that keeps its size, its place and its description. */
export class KeptImage extends Image {
  static formats(element: Element): Record<string, string | null> {
    const kept = keptAttributes.filter((name) => element.hasAttribute(name));
    return Object.fromEntries(kept.map((name) => [name, element.getAttribute(name)]));
  }

  format(name: string, value: string): void {
    if (!keptAttributes.includes(name)) super.format(name, value);
    else if (value) this.domNode.setAttribute(name, value);
    else this.domNode.removeAttribute(name);
  }
}

const ruleIcon =
  '<svg viewBox="0 0 18 18"><line class="ql-stroke" x1="3" x2="15" y1="9" y2="9"></line></svg>';

let isRegistered = false;

export function registerFormats(): void {
  if (isRegistered) return;
  isRegistered = true;
  Quill.register(
    { "formats/hr": HorizontalRule, "formats/image": KeptImage, "modules/blotFormatter": ImageTools },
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
];
