const nextLetter = /<[^<>]*>|&#?\w+;|(\p{L})/gu;
const fromRight =
  /[\p{Script=Arabic}\p{Script=Hebrew}\p{Script=Syriac}\p{Script=Thaana}\p{Script=Nko}\p{Script=Adlam}]/u;

/**
 * The direction in which a text is read: that of its first letter. Browsers can find it themselves, but look through
 * the whole text again for each of its lines.
 */
export function textDirection(html: string): "ltr" | "rtl" {
  for (const [, letter] of html.matchAll(nextLetter)) {
    if (letter) return fromRight.test(letter) ? "rtl" : "ltr";
  }
  return "ltr";
}
