/*
 * Checks from both sides what cleaning leaves of a stored text: harmless formatting comes back
 * unchanged, while styles that could reach beyond the text are taken off. One list of refused
 * styles serves two tests, as links in each way of showing text and as pictures in the editor. The
 * same ways are also given the attacks, and the last test holds words within a line to their
 * narrower rules.
 */
import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import InlineMarkdownText from "./InlineMarkdownText";
import InnerHtml from "./InnerHtml";
import { attacks, expectHarmless } from "./injections";
import QuillEditor from "./QuillEditor";
import RichTextView from "./RichTextView";
import { sanitizeDocument, sanitizeInline, sanitizeLinks } from "./sanitize";

/** What the editor writes, and what people brought from elsewhere. */
test.each([
  '<p class="ql-align-center ql-indent-3"><span class="ql-size-huge">Plan</span></p>',
  '<pre class="ql-syntax">a = 1</pre>',
  '<span style="color: rgb(33, 158, 214); background-color: rgb(255, 255, 0);">blue</span>',
  '<img src="https://x.yz/a.png" style="display: inline; float: left; margin: 0px 1em 1em 0px;">',
  '<img src="https://x.yz/a.png" style="display: block; margin: auto;" width="300">',
  '<p style="font-size: 12pt; font-weight: 700; text-align: right; margin-left: 40px;">Notes</p>',
  '<h2 class="text-center"><i class="fas fa-star fa-2x"></i> Plan</h2>',
  '<p style="line-height: 1.5; text-transform: uppercase;">Notes</p>',
  '<td style="width: 50%; padding: 8px; vertical-align: top;">Monday</td>',
  '<td colspan="2" align="center" width="40%">Monday</td>',
  '<ol start="3" type="a"><li>Soup</li></ol><hr><details open=""><summary>More</summary>here</details>',
  '<video src="https://x.yz/a.mp4" poster="https://x.yz/a.png" width="300" controls=""></video>',
  "<ruby>佐<rt>さ</rt></ruby>",
  '<div class="row no-gutters"><div class="col-md-6 col-12 p-2 border-top rounded bg-light">Soup</div></div>',
  '<div style="display: flex; justify-content: space-between;"><i class="ss-star"></i><i class="flaticon-barbell"></i></div>',
  '<ul><li><input type="checkbox" disabled=""> Shoes</li></ul>',
])("a stored text keeps the look of %s", (html) => {
  // A parser drops a cell that stands outside a table, so cells are wrapped first. The tbody is
  // written out because the parser would add it, and the result would then differ from the input.
  const [open, close] = html.startsWith("<td") ? ["<table><tbody><tr>", "</tr></tbody></table>"] : ["", ""];
  expect(sanitizeDocument(open + html + close)).toBe(open + html + close);
});

/**
 * Each declaration must be one that is refused: an allowed one, such as color: red, would stay
 * behind and fail the tests below. Padding of 200em counts as 200 × 15 = 3000 pixels, over the
 * limit of 160, and margin: -99px fails because the size pattern takes no minus sign.
 */
const looks = [
  "position: fixed; inset: 0; z-index: 9999",
  "position: absolute; top: -90px",
  "margin: -99px",
  "margin-top: 9999px",
  "padding: 200em",
  "font-size: 900px",
  "width: 9000px; height: 9000px",
  "transform: scale(99)",
  "line-height: 0; letter-spacing: -9px; text-indent: -999px",
  "--far: -99px; margin-left: var(--far)",
  "background-image: url(https://x.yz/seen.png)",
  "display: contents; overflow: visible; outline: 999px solid red",
  "display: grid; flex-basis: 9999px; min-height: 9999px; gap: 9999px",
];
const text = looks
  .map(
    (look) =>
      `<a href="//x.yz" class="position-fixed vw-100 h-100 top-0 m-n5 pe-none stretched-link row-button text-nowrap fa-stack-2x MuiModal-root" data-back-key="" style="${look}">x</a>`,
  )
  .join("");

type Shown = { text: string };

const ways = {
  RichTextView: ({ text }: Shown) => <RichTextView text={text} linkify />,
  "a line of RichTextView": ({ text }: Shown) => <RichTextView text={text} tag="span" skipMarkdown />,
  InlineMarkdownText: ({ text }: Shown) => <InlineMarkdownText text={text} />,
  "a line of InlineMarkdownText": ({ text }: Shown) => <InlineMarkdownText text={text} tag="span" />,
  InnerHtml: ({ text }: Shown) => <InnerHtml html={sanitizeInline(text)} />,
  "a line of InnerHtml": ({ text }: Shown) => <InnerHtml html={sanitizeLinks(text)} tag="small" />,
};

test.each(Object.entries(ways))("no attack does harm in %s", (_, Part) => {
  for (const attack of attacks) {
    const { container, unmount } = renderWithTexts(<Part text={attack} />);
    expectHarmless(container.innerHTML);
    unmount();
  }
});

test.each(Object.entries(ways))("no text leaves its place in %s", (_, Part) => {
  const { container } = renderWithTexts(<Part text={text} />);
  const links = [...container.querySelectorAll("a")];
  // Without this count, losing the links altogether would pass, as the loop below would have
  // nothing to look at.
  expect(links).toHaveLength(looks.length);
  // An emptied style attribute would fail here too: class, data-back-key and style have to be
  // gone, not just blank.
  for (const link of links) expect(link.getAttributeNames()).toEqual(["href"]);
});

test("no picture leaves its place in the editor", () => {
  const image = (look: string) => `<p><img src="https://x.yz/a.png" style="${look}"></p>`;
  const { container } = renderWithTexts(
    <QuillEditor id="x" display={looks.map(image).join("")} onChange={() => {}} />,
  );
  const images = [...container.querySelectorAll("img")];
  expect(images).toHaveLength(looks.length);
  // This counts declarations, so a picture may keep other attributes, or an empty style.
  for (const { style } of images) expect(style).toHaveLength(0);
});

test("words within a line take no more room than the line has", () => {
  const { container } = render(
    <InlineMarkdownText
      tag="span"
      text='<h1>Big</h1><ul><li style="color: red; font-size: 40px">far</li></ul><b style="color: red; font-size: 40px">in</b>'
    />,
  );
  // Heading and list lose their tags, and the item's color goes with them. The b stays with its
  // color, but a line has no rule for font-size, so even 40px goes, which a message or document
  // would allow.
  expect(container.firstElementChild!.innerHTML.trim()).toBe('Big far<b style="color: red;">in</b>');
});
