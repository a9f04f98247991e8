import Quill, { Parchment } from "quill";
import type InlineType from "quill/blots/inline";
import { keepStyle } from "./storedLook";

const { Scope, StyleAttributor } = Parchment;
const Inline = Quill.import("blots/inline") as typeof InlineType;

// What a stored text has and the editor has no tool for: it stays as its writer made it elsewhere.

class KeptStyle extends StyleAttributor {
  override canAdd(_element: HTMLElement, value: string): boolean {
    const { style } = document.createElement("p");
    style.setProperty(this.keyName, value);
    keepStyle(style);
    return style.length > 0;
  }
}

const wordStyles = ["font-size", "font-family", "text-transform"];
const lineStyles = ["margin", "padding"]
  .flatMap((name) => ["", "-top", "-right", "-bottom", "-left"].map((side) => name + side))
  .concat("line-height");

export const keptStyles = [
  ...wordStyles.map((name) => new KeptStyle(name, name, { scope: Scope.INLINE })),
  ...lineStyles.map((name) => new KeptStyle(name, name, { scope: Scope.BLOCK })),
];

const wordTags = ["mark", "small", "code", "kbd", "samp", "ins", "del", "cite", "q"];

/** Marked words, and others whose element says what they are. */
export class KeptWords extends Inline {
  static blotName = "kept-words";
  static tagName = wordTags.map((tag) => tag.toUpperCase());

  static create(tag: string): HTMLElement {
    return document.createElement(tag);
  }

  static formats({ localName }: HTMLElement): string | undefined {
    return wordTags.includes(localName) ? localName : undefined;
  }
}
