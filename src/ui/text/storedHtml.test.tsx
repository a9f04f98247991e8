/*
 * Opens stored texts in the real editor component and reads them back with toStoredHtml. Most
 * cases demand that opening a text changes nothing in it, since saving would otherwise alter what
 * nobody touched. The others edit as a user would, through toolbar buttons and inserted text, or
 * bring in copied HTML through the clipboard module, and then compare the stored form. The attacks
 * are checked in the editor's live content instead.
 */
import Quill from "quill";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { attacks, expectHarmless } from "./injections";
import type PastedText from "./PastedText";
import QuillEditor from "./QuillEditor";
import { toStoredHtml } from "./storedHtml";

const open = (display: string, onChange = vi.fn(), sizeUpdate = vi.fn()) => {
  const { container } = renderWithTexts(
    <QuillEditor id="page" display={display} onChange={onChange} sizeUpdate={sizeUpdate} />,
  );
  // The component gives out no Quill instance, so it is looked up by the element that Quill was
  // built on. The cast is needed because find can also return a part of the content.
  return Quill.find(container.querySelector(".ql-container")!) as Quill;
};

// Each text must already be in the form that toStoredHtml writes. In the case of spaces, one
// becomes lasting if it begins the line or follows another space, even across a tag: the one
// before "three" follows the space after "two", while the one before "four" follows a letter and
// stays plain. The table keeps its start="3" and its double space because kept parts are put back
// only after lists and spaces are done.
test.each([
  [
    "paragraphs and emphasis",
    "<p>One <strong>bold</strong> and <em>soft</em> <u>word</u></p><p><br></p><p>Two</p>",
  ],
  ["an empty line at the end", "<p>One</p><p><br></p>"],
  [
    "a video before the last line",
    '<iframe class="ql-video" frameborder="0" allowfullscreen="true" src="https://www.youtube.com/embed/x"></iframe><p>x</p>',
  ],
  ["an empty text", "<p><br></p>"],
  ["spaces that count", "<p>&nbsp;one &nbsp;two <strong>&nbsp;three</strong> four</p>"],
  ["headings", "<h1>Title</h1><h3>Small</h3>"],
  [
    "lists side by side",
    '<ol><li>first</li><li>second</li></ol><ul><li>dot</li><li class="ql-indent-1">below</li></ul>',
  ],
  ["code", '<pre class="ql-syntax" spellcheck="false">if (a &lt; b)\n  stop();\n</pre><p>after</p>'],
  ["alignment and size", '<p class="ql-align-center"><span class="ql-size-small">small</span></p>'],
  ["colours", '<p><span style="color: rgb(33, 158, 214);">blue</span></p>'],
  [
    "what was made elsewhere",
    '<p style="margin-left: 40px;">a <span style="font-size: 14pt;">large</span> <mark>marked</mark> <code>word</code></p><ul><li style="margin-bottom: 8px;">dot</li></ul>',
  ],
  [
    "icons and the looks of lines",
    '<p style="line-height: 2;">a <span style="text-transform: uppercase;">word</span> <i class="fas fa-star"></i></p>',
  ],
  ["a rule", "<p>above</p><hr><p>below</p>"],
  [
    "a placed image",
    '<p><img src="https://example.com/a.png" alt="A cat" height="90" width="120" style="float: left;" data-align="left"></p>',
  ],
  [
    "what it has no means for",
    '<p>above</p><table style="width: 50%"><tbody><tr><td><ol start="3"><li>Soup  and more</li></ol></td></tr></tbody></table><p>below</p>',
  ],
  ["a link", '<p><a href="https://example.com/" rel="noopener noreferrer" target="_blank">there</a></p>'],
  [
    "a link to files",
    '<p><a href="ftp://example.com/" rel="noopener noreferrer" target="_blank">there</a></p>',
  ],
  [
    "a video",
    '<iframe class="ql-video" frameborder="0" allowfullscreen="true" src="https://www.youtube.com/embed/x"></iframe><p><br></p>',
  ],
])("keeps %s as stored", (_, stored) => {
  // The comparison is exact, so the order of attributes and the spelling of styles count as well.
  expect(toStoredHtml(open(stored).root)).toBe(stored);
});

test("a frame around a whole text doesn't make one part of it", () => {
  const table = "<table><tbody><tr><td>Soup</td></tr></tbody></table>";
  // withKeptParts takes the frames off one at a time: first the outer div, then the inner one that
  // holds the table. Only the table is then left to be kept as it stands, and both paragraphs can
  // be edited.
  const quill = open(`<div><div><p>above</p>${table}</div><p>below</p></div>`);
  expect(quill.getText()).toContain("above");
  expect(toStoredHtml(quill.root)).toBe(`<p>above</p>${table}<p>below</p>`);
});

test("a line that was centred elsewhere stays so until somebody aligns it", () => {
  const quill = open('<h2 class="text-center">Plan</h2>');
  // The editor's own class takes the place of text-center, so no foreign class is left to work
  // against an alignment chosen later.
  expect(toStoredHtml(quill.root)).toBe('<h2 class="ql-align-center">Plan</h2>');
});

test("opens Markdown as its readers see it", () => {
  // The text begins with no tag, so isHtml takes it for Markdown. A single line break starts a new
  // paragraph here, "&lt;" isn't escaped twice, and the apostrophe stays straight, unlike in
  // renderRichText, because this text will be edited and stored again.
  expect(toStoredHtml(open("# Title\n\n**one** isn't\ntwo &lt; 3\n\n- {x == 'mia'}").root)).toBe(
    "<h1>Title</h1><p><strong>one</strong> isn't</p><p>two &lt; 3</p><ul><li>{x == 'mia'}</li></ul>",
  );
});

test("writes on behind a rule", () => {
  // Missing here; the editor scrolls to the place where one writes.
  Range.prototype.getBoundingClientRect = () => new DOMRect();
  const quill = open("<p>above below</p>");
  // Index 5 is right after "above", so the rule has to split the line before the space.
  quill.setSelection(5);
  document.querySelector<HTMLElement>(".ql-hr")!.click();
  // The index is read again after the click, because the rule has moved the cursor on. Typing must
  // go on in the new line, in front of " below".
  quill.insertText(quill.getSelection()!.index, "and", "user");
  expect(toStoredHtml(quill.root)).toBe("<p>above</p><hr><p>and below</p>");
});

test.each(attacks)("opens %s without its script", (attack) => {
  // This looks at the editor's root and not at the stored form, because markup could already act
  // once it is in the page.
  expectHarmless(open(attack).root.innerHTML);
});

test("reports what people change, not what was loaded", () => {
  const onChange = vi.fn();
  const sizeUpdate = vi.fn();
  const quill = open("<p>stored</p>", onChange, sizeUpdate);
  expect(onChange).not.toHaveBeenCalled();

  quill.insertText(0, "x".repeat(100), "user");
  expect(onChange).toHaveBeenCalledTimes(1);
  // The second argument is the stored HTML, in the same form that toStoredHtml gives.
  expect(onChange.mock.lastCall![1]).toBe(`<p>${"x".repeat(100)}stored</p>`);
  expect(sizeUpdate).not.toHaveBeenCalled();

  quill.insertText(0, "x".repeat(5000), "user");
  // The size is the length of the stored HTML, not of the words: 5000 + 100 + 6 for "stored" + 7
  // for the tags of the paragraph = 5113. The first change came to 113 and wasn't reported, so the
  // limit lies somewhere between the two.
  expect(sizeUpdate.mock.calls).toEqual([[5113]]);
});

test("what is pasted brings no sizes and margins along, and a size that is chosen goes before a kept one", () => {
  const quill = open('<p><span style="font-size: 30px;">Plan</span></p>');
  quill.setSelection(0, 4);
  // The kept 30px is an inline style, which would win over the class of the chosen size if both
  // stayed.
  document.querySelector<HTMLElement>('.ql-size .ql-picker-item[data-value="small"]')!.click();
  expect(toStoredHtml(quill.root)).toBe('<p><span class="ql-size-small">Plan</span></p>');
  const copied = '<p style="margin-left: 90px"><span style="font: 30px Arial">Two</span> eggs</p>';
  // convert only turns HTML into the editor's format, and setContents then replaces the whole
  // text. Margins and sizes go on this way, though a stored text keeps them when it is opened.
  quill.setContents(quill.clipboard.convert({ html: copied }, {}));
  expect(toStoredHtml(quill.root)).toBe("<p>Two eggs</p>");
});

test("a text that was copied in no colour of its own, which Safari calls black, has none here", () => {
  const quill = open("");
  // The black stands on the paragraph and the red on a few words, so the test tells apart a colour
  // to drop and one to keep.
  const copied = `<p style="caret-color: rgb(0, 0, 0); color: rgb(0, 0, 0);"><b>Two</b> eggs, <span style="color: rgb(200, 0, 0);">no salt</span></p>`;
  quill.setContents(quill.clipboard.convert({ html: copied }, {}));
  expect(toStoredHtml(quill.root)).toBe(
    '<p><strong>Two</strong> eggs, <span style="color: rgb(200, 0, 0);">no salt</span></p>',
  );
});

test("takes over what a word processor's text means, not how it looks there", () => {
  const quill = open("");
  // The namespace in the html tag marks where the text comes from. Here even colours set on single
  // words go, as do the alignment and a picture whose address is a file on somebody's disk.
  const copied = `<html xmlns:o="urn:schemas-microsoft-com:office:office"><body>
    <h2 style="color: red">Plan</h2><p style="text-align: justify"><img src="file:///C:/1.png"><span style="background: yellow; color: #1f1f1f"><b>Two</b> eggs</span></p></body></html>`;
  quill.setContents(quill.clipboard.convert({ html: copied }, {}));
  expect(toStoredHtml(quill.root)).toBe("<h2>Plan</h2><p><strong>Two</strong> eggs</p>");
});

test("each cell of a pasted table is a line of its own, also in its heading", () => {
  const quill = open("");
  const copied =
    "<table><thead><tr><th>Food</th><th>Share</th></tr></thead><tr><td>Fish</td><td>half</td></tr></table>";
  quill.setContents(quill.clipboard.convert({ html: copied }, {}));
  // Without line breaks between them the cells would run together as "FoodShare". The last break
  // is the one that ends every Quill text.
  expect(quill.getText()).toBe("Food\nShare\nFish\nhalf\n");
});

test("a pasted text that takes the place of all gets nothing of the list that ended it", () => {
  const quill = open("<p>Plan</p><ul><li>Fish</li></ul><p><br></p>");
  // Scrolling needs measured positions, so it is replaced by a call that does nothing.
  vi.spyOn(quill, "scrollSelectionIntoView").mockReturnValue();
  const clipboard = quill.clipboard as PastedText;
  clipboard.onPaste(
    { index: 0, length: quill.getLength() - 1 },
    { html: "<p>Eat well.</p><p>Sleep well.</p>" },
  );
  expect(toStoredHtml(quill.root)).toBe("<p>Eat well.</p><p>Sleep well.</p>");
});
