/*
 * Runs stored texts through renderRichText and compares the HTML that comes out, for plain text,
 * markdown, HTML and mixtures of them. One table pairs a text and its options with the markup
 * expected. The tests after it bound the work on long runs of signs, and check the list of
 * playable addresses, the sandbox of frames and the targets of links. At the end the attacks
 * shared with the editor's tests go through several sets of options, and through linkify and
 * sanitizeInline on their own.
 */
import { describe, expect, test } from "vitest";
import { attacks, expectHarmless } from "./injections";
import { linkify, linkifyMarkup } from "./linkify";
import { renderMarkdown } from "./markdown";
import { type RichTextOptions, renderRichText } from "./renderRichText";
import { sanitizeDocument, sanitizeInline, sanitizeLinks } from "./sanitize";

/**
 * Despite its name this doesn't set inlineMarkdown. It leaves markdown out altogether, so the text
 * is still unescaped, gets its wiki links and goes through the sanitiser, but asterisks and line
 * breaks stay as typed.
 */
const inline = { skipMarkdown: true };

// The sentence-end row is made twice because addresses are found at two places: before sanitising
// when markdown is skipped, and token by token when it isn't. Unescaping must happen exactly once:
// "&amp;lt;b&gt;" becomes "&lt;b>", which shows as letters, while a second round would make a real
// <b> of it.
test.each<[what: string, stored: string, options: RichTextOptions, shown: string]>([
  ["unescapes once", "&amp;lt;b&gt;", inline, "&lt;b&gt;"],
  [
    "keeps a heart",
    "I <3 you https://x.yz",
    { linkify: true, ...inline },
    'I &lt;3 you <a href="https://x.yz">https://x.yz</a>',
  ],
  ["keeps comparisons", "1 < 2 and 3 > 2", { linkify: true, ...inline }, "1 &lt; 2 and 3 &gt; 2"],
  [
    "links only addresses with a scheme",
    "x.com www.y.com ftps://a.b",
    { linkify: true, inlineMarkdown: true },
    'x.com www.y.com <a href="ftps://a.b">ftps://a.b</a>',
  ],
  [
    "shows an address with signs of markdown as it is",
    "https://x.yz/_a_/b--c?d=1&e=2",
    { linkify: true, inlineMarkdown: true },
    '<a href="https://x.yz/_a_/b--c?d=1&amp;e=2">https://x.yz/_a_/b--c?d=1&amp;e=2</a>',
  ],
  ...[inline, { inlineMarkdown: true }].map((how): [string, string, RichTextOptions, string] => [
    "ends an address before the signs of any script that end its sentence",
    "https://x.yz/a، “https://x.yz/b”. https://x.yz/c/؟!",
    { linkify: true, ...how },
    '<a href="https://x.yz/a">https://x.yz/a</a>، “<a href="https://x.yz/b">https://x.yz/b</a>”. <a href="https://x.yz/c/">https://x.yz/c/</a>؟!',
  ]),
  [
    "leaves links that are there",
    '<a href="https://x.yz">https://x.yz</a>',
    { linkify: true, ...inline },
    '<a href="https://x.yz">https://x.yz</a>',
  ],
  [
    "keeps the links and pictures of markdown",
    "[x](https://x.yz/a_b) ![y](https://x.yz/y.png) **https://x.yz** `https://x.yz`",
    { linkify: true, inlineMarkdown: true },
    '<a href="https://x.yz/a_b">x</a> <img src="https://x.yz/y.png" alt="y"> <strong><a href="https://x.yz">https://x.yz</a></strong> <code>https://x.yz</code>',
  ],
  [
    "takes indented HTML for HTML",
    "<div>\n\n    <p>https://x.yz</p>\n\n</div>",
    { linkify: true },
    '<div><p><a href="https://x.yz">https://x.yz</a></p></div>',
  ],
  ["takes indented paragraphs for text", "a\n\n\tb\n\n    c", {}, "<p>a</p>\n<p>b</p>\n<p>c</p>\n"],
  ["leaves products as typed", "3*10*20 kg *now*", { inlineMarkdown: true }, "3*10*20 kg <em>now</em>"],
  [
    "leaves ranges as typed",
    "3~4 times, 20~30 minutes, ~5 or 6~7 km, (~not~) ~~never~~",
    { inlineMarkdown: true },
    "3~4 times, 20~30 minutes, ~5 or 6~7 km, (<del>not</del>) <del>never</del>",
  ],
  [
    "leaves days before lines as typed",
    "30. May\n1. June",
    {},
    '<ol>\n<li value="30">May</li>\n<li value="1">June</li>\n</ol>\n',
  ],
  ["counts lines for whoever doesn't", "1. a\n1. b", {}, "<ol>\n<li>a</li>\n<li>b</li>\n</ol>\n"],
  ["breaks lines in markdown", "a\nb **c**", { inlineMarkdown: true }, "a<br>b <strong>c</strong>"],
  ["leaves lines without markdown", "a\nb", inline, "a\nb"],
  ["leaves a list as typed where lines break", "1. a\n2. *b*", { linebreak: true }, "1. a<br>2. <em>b</em>"],
  ["leaves the sign of an amount", "- 0.7 *kg*", {}, "- 0.7 <em>kg</em>"],
  [
    "leaves the words of HTML as they are where lines break",
    "<p>*a*<br>b</p>",
    { linebreak: true },
    "<p>*a*<br>b</p>",
  ],
  ["sets quotes, dashes and ellipses", `"a" -- it's...`, { inlineMarkdown: true }, "“a” – it’s…"],
  [
    "keeps brackets and entities that somebody typed, and the markup and address beside them",
    "&amp;amp; &lt;i&gt; `&lt;b&gt; &amp;lt;` <b>AT&amp;T</b> https://x.yz/?a=1&amp;b=2&lt;br&gt;",
    { isTyped: true, linkify: true, inlineMarkdown: true },
    '&amp;amp; &lt;i&gt; <code>&lt;b&gt; &amp;lt;</code> <b>AT&amp;T</b> <a href="https://x.yz/?a=1&amp;b=2">https://x.yz/?a=1&amp;b=2</a>&lt;br&gt;',
  ],
  [
    "opens no page in a message",
    '<iframe src="https://x.yz"></iframe><b>Hi</b>',
    { isTyped: true, ...inline },
    "<b>Hi</b>",
  ],
  [
    "lays no message out",
    '<b class="row text-center" style="display: flex; justify-content: end">Hi</b>',
    { isTyped: true, ...inline },
    '<b class="text-center">Hi</b>',
  ],
  [
    "plays a video that stands in a message",
    '<iframe src="//player.vimeo.com/video/76979871?a=b"></iframe><iframe src="https://vimeo.com/1/../a"></iframe>',
    { isTyped: true, ...inline },
    '<iframe src="https://player.vimeo.com/video/76979871?a=b" sandbox="allow-scripts allow-popups allow-presentation allow-same-origin" allow="fullscreen; encrypted-media; picture-in-picture" allowfullscreen="" loading="lazy"></iframe>',
  ],
  [
    "turns wiki markers into links",
    "wiki:First steps|a_1-2 WIKI:x|y wiki:First steps|a_1",
    inline,
    '<a href="wiki" data-value="a_1">First steps</a>-2 WIKI:x|y <a href="wiki" data-value="a_1">First steps</a>',
  ],
  [
    "leaves wiki markers in addresses",
    '<img src="https://x.yz/wiki:a|b">',
    inline,
    '<img src="https://x.yz/wiki:a|b">',
  ],
  [
    "drops what could restyle the client or ask in its name",
    'a<style>body{display:none}</style><form action="https://x.yz"><b popover="">b</b></form>',
    inline,
    "a<b>b</b>",
  ],
  [
    "keeps words in brackets",
    "Less <stress> more, <Ann@demo.test> <b>b</b><o:p></o:p>",
    inline,
    "Less &lt;stress&gt; more, &lt;Ann@demo.test&gt; <b>b</b>",
  ],
  ["lets no signs pile up", `a${"\u0301".repeat(99)}b`, inline, `a${"\u0301".repeat(8)}b`],
  [
    "keeps an address with a port",
    '<a href="club.example:8080">x</a>',
    inline,
    '<a href="https://club.example:8080">x</a>',
  ],
  [
    "drops a tag that the cut went through",
    `one two <a href="https://example.com">x</a>`,
    { truncate: 20, ...inline },
    "one two ...",
  ],
  [
    "leads to the whole address, also where the cut went through it",
    "Soup:\nhttps://x.yz/recipes/soup?of=today",
    { truncate: 30, linkify: true, skipMarkdown: true },
    'Soup:\n<a href="https://x.yz/recipes/soup?of=today">https://x.yz/recipes/...</a>',
  ],
])("%s", (_, stored, options, shown) => {
  const page = document.createElement("div");
  // Parsing and writing out again evens out the spelling, so the expected strings must be in the
  // form that innerHTML gives. The "<br/>" of breakLines is expected as "<br>", and a bare ">" in
  // text as "&gt;".
  page.innerHTML = renderRichText(stored, options).html;
  expect(page.innerHTML).toBe(shown);
});

test("shows a text that is nested too deep for markdown", () => {
  // Each "> " opens one more quote, so this asks for 20,000 levels. Only the word at the end has
  // to survive; what markup surrounds it is left open.
  expect(renderRichText(`${"> ".repeat(20_000)}end`).html).toContain("end");
});

// Without a bound these take longer than a test may.
test.each(["*a_", "~a", "!", "|a"])("40 KB of %s don't hold up the page", (signs) => {
  // repeat drops the fraction of its count: "*a_" gives 40,000 / 3 = 13,333 copies, or 39,999
  // characters, and "|a" gives 20,000 copies.
  const text = signs.repeat(40_000 / signs.length);
  // Both ways are needed, since without markdown linkifyMarkup gets the whole text at once, and
  // with it the parser has to cope with the signs first.
  for (const skipMarkdown of [false, true]) {
    expect(renderRichText(text, { linkify: true, skipMarkdown }).html).toContain(signs.at(-1));
  }
});

// These call renderMarkdown and linkifyMarkup directly, five times as long as above and without
// the sanitiser, so the time measured is theirs alone. Only the unclosed comment signs are read as
// inline text; the other two go through the parsing of blocks. The length at the end shows that
// the text wasn't simply dropped.
test.each(["_a", "1. ", "<!--"])("nor do 200 KB of %s", (signs) => {
  const text = signs.repeat(200_000 / signs.length);
  expect(linkifyMarkup(renderMarkdown(text, { inline: signs === "<!--" })).length).toBeGreaterThan(1000);
});

test("a stored id or name is no global of the page", () => {
  const page = document.createElement("div");
  page.innerHTML = sanitizeInline('<a id="cordova"></a><img name="isTablet" alt="">');
  // Browsers offer elements with an id, and images with a name, as properties of window, but only
  // while they are in the document. Without this step the test would pass whatever the sanitiser
  // left.
  document.body.append(page);
  expect([window.cordova, window.isTablet]).toEqual([undefined, undefined]);
  page.remove();
});

test("collects what can be played, in the order of the text", () => {
  const text = "first https://youtu.be/dQw4w9WgXcQ then https://x.yz/a.mp3 and https://x.yz/page";
  // Markdown is on here, so the addresses reach labelOf through the visit callback, in the order
  // of the tokens. The third address can't be played and therefore stays out of media.
  const { html, media } = renderRichText(text, { linkify: true });
  expect(media).toEqual(["https://youtu.be/dQw4w9WgXcQ", "https://x.yz/a.mp3"]);
  // For a playable address labelOf returns an empty label, and the link then loses its tokens. The
  // link itself stays, with its address and no words.
  expect(html).toContain('<a href="https://youtu.be/dQw4w9WgXcQ"></a>');
});

test("embedded pages are confined to the web and to a sandbox", () => {
  // sanitizeDocument is the one to use here: it keeps frames of any web page and confines them,
  // where sanitizeMessage would remove all but players and leave nothing to look at.
  const frames = (html: string) => {
    const page = document.createElement("div");
    page.innerHTML = sanitizeDocument(html);
    return [...page.querySelectorAll("iframe")];
  };
  const video = "https://www.youtube.com/embed/dQw4w9WgXcQ";
  // slice(6) takes "https:" off, which leaves an address that begins with "//". confineFrame has
  // to put the scheme back before it tests the address, or this player would be removed.
  const [player] = frames(`<iframe src="${video.slice(6)}" srcdoc="<script>1</script>"></iframe>`);
  expect(player!.getAttribute("src")).toBe(video);
  expect(player!.getAttribute("sandbox")).toContain("allow-scripts");
  // A browser shows srcdoc instead of src, so a frame that kept it would show a page whose address
  // nobody had checked.
  expect(player!.hasAttribute("srcdoc")).toBe(false);
  expect(player!.getAttribute("sandbox")).toContain("allow-same-origin");
  // With its scripts and our origin, a frame could lift its own sandbox, and others can lead theirs to our origin.
  for (const source of [`${window.location.origin}/x`, "https://x.yz", `${video}/../../redirect?q=x`]) {
    // The last source begins like a player, but its two ".." steps resolve it to /redirect on the
    // same host. isPlayer resolves the address before it judges, so comparing the beginning of the
    // string wouldn't do.
    const [frame] = frames(`<iframe src="${source}"></iframe>`);
    expect(frame!.getAttribute("sandbox")).not.toContain("allow-same-origin");
  }
  for (const source of ["javascript:alert(1)", "data:text/html,<script>1</script>", "/x", ""]) {
    // The whole frame has to go, not just its address. "/x" would be a page of the client itself,
    // and like the empty source it fails the test for http or https.
    expect(frames(`<iframe src="${source}"></iframe>`)).toEqual([]);
  }
});

test("a link with a target can't steer the page it came from", () => {
  const html = '<a href="https://x.yz" target="_blank">x</a>';
  for (const sanitize of [sanitizeLinks, sanitizeDocument]) {
    expect(sanitize(html)).toContain('rel="noopener noreferrer"');
  }
  // Inline texts forbid the attribute itself, so their links open no window and need no rel.
  expect(sanitizeInline(html)).not.toContain("target");
});

describe("injected scripts never reach the page", () => {
  // Each set takes another path to the sanitiser: blocks of markdown, lines broken beforehand,
  // inline markdown, and no markdown but a cut at 60 characters, which can go through the middle
  // of a tag.
  const ways: RichTextOptions[] = [
    {},
    { linkify: true, linebreak: true },
    { inlineMarkdown: true, linkify: true },
    { skipMarkdown: true, truncate: 60, linkify: true },
  ];
  test.each(attacks)("%s", (attack) => {
    for (const options of ways) expectHarmless(renderRichText(attack, options).html);
    // linkify is checked on what it returns, with no call of the sanitiser here to make up for
    // what it lets through.
    expectHarmless(linkify(attack));
    expectHarmless(sanitizeInline(attack));
  });
});
