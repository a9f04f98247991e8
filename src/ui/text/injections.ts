import { expect } from "vitest";

/** Known ways of smuggling a script into a text. */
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
];

/** Nothing in the HTML would run. */
export function expectHarmless(html: string): void {
  const page = new DOMParser().parseFromString(html, "text/html");
  for (const element of page.querySelectorAll("*")) {
    expect(element.tagName.toLowerCase()).not.toMatch(/^(script|object|embed)$/);
    for (const { name, value } of element.attributes) {
      expect(name).not.toMatch(/^on|^srcdoc$/);
      expect(value.replace(/\s/g, "")).not.toMatch(/^javascript:/i);
    }
  }
}
