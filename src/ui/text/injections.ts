/*
 * Holds hostile texts and the check for the HTML that is made of them. The check parses the HTML
 * and examines the resulting elements instead of searching the string, so entities and broken
 * nesting are resolved before anything is compared.
 */
import { expect } from "vitest";

/** Known ways of smuggling a script into a text, of filling the screen with it, and of making noise. */
export const attacks = [
  "<script>hit()</script>",
  "&lt;script&gt;hit()&lt;/script&gt;",
  '<img src="x" onerror="hit()">',
  "&lt;img src=x onerror=hit()&gt;",
  '<svg><script>hit()</script><a xlink:href="javascript:hit()">x</a></svg>',
  "<svg/onload=hit()>",
  '<a href="javascript:hit()">x</a>',
  '<a href=" java\nscript:hit()">x</a>',
  "[x](javascript:hit())",
  "[x](&#106;avascript:hit())",
  '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=hit()&gt;">',
  '<noscript><p title="</noscript><img src=x onerror=hit()>">',
  '<iframe src="javascript:hit()"></iframe>',
  '<object data="javascript:hit()"></object><embed src="javascript:hit()">',
  '<form action="javascript:hit()"><button>x</button></form>',
  'https://x.yz/"onmouseover="hit()',
  'wiki:x|y" onclick="hit()',
  "<<script>script>hit()<</script>/script>",
  '<audio autoplay loop src="https://x.yz/a.mp3"></audio><video autoplay muted loop src="https://x.yz/a.mp4"></video>',
  '<table height="99999"><tr><td height="99999" colspan="999" rowspan="65534">x</td></tr></table>',
  '<img height="99999" width="1" src="https://x.yz/a.png"><hr size="99999"><font size="99">x</font>',
  '<textarea rows="4000" autofocus></textarea><select size="400"><option>x</select><input size="9999">',
  "<marquee height=99999 scrollamount=999>x</marquee><progress></progress><button>Sign in</button>",
  '<svg height="99999"><animate repeatCount="indefinite" /></svg><canvas height="30000"></canvas>',
  '<p tabindex="1" accesskey="s" id="root" role="alert" aria-live="assertive" contenteditable>x</p>',
  '<meta http-equiv="refresh" content="0;url=https://x.yz"><base href="https://x.yz"><link rel="stylesheet" href="//x.yz">',
  "<div>x".repeat(99),
];

/**
 * The bound that allowedMarkup sets for width and height. Here it holds for every attribute made
 * of digits alone, so a list item numbered 5000 would fail although isAllowed accepts it.
 */
const largest = 2000;

/** Nothing in the HTML would run, nor take more than its place. */
export function expectHarmless(html: string): void {
  // A document parsed this way runs no scripts.
  const page = new DOMParser().parseFromString(html, "text/html");
  // Matches 61 divs directly within each other. The last attack nests 99, while flatten leaves
  // only words at depth 50.
  expect(page.querySelector(`${"div>".repeat(60)}div`)).toBeNull();
  for (const element of page.querySelectorAll("*")) {
    // iframe and input aren't refused here, since allowedMarkup lets them into a text.
    expect(element.tagName.toLowerCase()).not.toMatch(
      /^(script|object|embed|textarea|select|marquee|button|svg|canvas|meta|base|link)$/,
    );
    if (element instanceof HTMLMediaElement) expect(element.controls).toBe(true);
    for (const { name, value } of element.attributes) {
      expect(name).not.toMatch(/^on|^(srcdoc|autoplay|loop|autofocus|tabindex|accesskey|id|name|role)$/);
      if (/^\d+$/.test(value)) expect(Number(value)).toBeLessThanOrEqual(largest);
      // Browsers ignore line breaks inside a scheme, so " java\nscript:hit()" has to be compared
      // as "javascript:hit()".
      expect(value.replace(/\s/g, "")).not.toMatch(/^javascript:/i);
    }
  }
}
